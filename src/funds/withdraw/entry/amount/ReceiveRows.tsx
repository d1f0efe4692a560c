import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { NetworkInfo } from '@/funds/networks/networks';
import { WITHDRAW_FEE_USDC } from '@/funds/networks/withdrawTerms';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { ExplainedName } from './ExplainedName';

interface ReceiveRowsProps {
  network: NetworkInfo;
  /** Undefined while the venue has not named it. */
  sendFee: string | undefined;
  received: string;
}

/** What arrives, and what it costs. */
export function ReceiveRows({ network, sendFee, received }: ReceiveRowsProps) {
  const { t } = useTranslation('qel');
  const isSend = network.id === 'hyperliquid';
  const fee = isSend ? sendFee : String(WITHDRAW_FEE_USDC);
  return (
    <View style={styles.rows}>
      <View style={styles.row}>
        <Ionicons name="download-outline" size={16} color={qel.sub} />
        <QText size={13} color={qel.sub} style={styles.name}>
          {t('withdraw.receiveAmount')}
        </QText>
        <QText size={15} weight="semi">
          {received} USDC
        </QText>
      </View>
      <View style={styles.row}>
        <QText size={13} color={qel.sub} aria-hidden style={styles.glyph}>
          %
        </QText>
        <View style={styles.name}>
          <ExplainedName
            name={t(isSend ? 'withdraw.hlActivationFee' : 'withdraw.networkFee')}
            explanation={t(isSend ? 'withdraw.feeExplainerHl' : 'withdraw.feeExplainerArbitrum')}
          />
        </View>
        <QText size={13}>{fee ? `${fee} USDC` : t('withdraw.hlFeeAtReview')}</QText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flex: 1, alignItems: 'flex-start' },
  glyph: { width: 16, textAlign: 'center' },
});
