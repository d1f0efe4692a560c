import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { Linking, StyleSheet, View } from 'react-native';
import { attempt } from '@/core/attempt';
import type { NetworkInfo } from '@/funds/networks/networks';
import { Touchable } from '@/ui/controls/Touchable';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { USDC_CONTRACT_EXPLORER_URL, USDC_CONTRACT_SUFFIX } from './usdcContract';

/** The network that the address is shown for, and the way to another. */
export function NetworkCard({ network }: { network: NetworkInfo }) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.card}>
      <Touchable
        role="button"
        aria-label={t('networks.chooseNetwork')}
        onPress={() => pushGuarded('/qdeposit-network')}
        style={({ pressed }) => [styles.network, pressed && styles.pressed]}
      >
        <View style={styles.line}>
          <QText size={12} color={qel.sub}>
            {t('deposit.network')}
          </QText>
          <Ionicons name="chevron-forward" size={14} color={qel.sub} />
        </View>
        <QText size={17} weight="semi">
          {network.ticker}{' '}
          <QText size={13} color={qel.sub}>
            {network.name}
          </QText>
        </QText>
      </Touchable>
      {network.id === 'arbitrum' && (
        <View style={styles.line}>
          <QText size={12} color={qel.sub}>
            {t('deposit.contractInformation')}
          </QText>
          <ContractEnd />
        </View>
      )}
    </View>
  );
}

function ContractEnd() {
  const url = USDC_CONTRACT_EXPLORER_URL;
  const end = `***${USDC_CONTRACT_SUFFIX}`;
  if (!url) return <QText size={12}>{end}</QText>;
  return (
    <Touchable role="link" hitSlop={12} onPress={() => attempt(() => Linking.openURL(url))}>
      <QText size={12} style={styles.link}>
        {end}
      </QText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: { gap: 8, padding: 12, borderRadius: 12, backgroundColor: qel.card },
  network: { gap: 4 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  link: { textDecorationLine: 'underline' },
  pressed: { opacity: 0.75 },
});
