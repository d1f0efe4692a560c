import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { fmtDateTime } from '@/lib/timeFormat';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { EarnFlow } from '../figures/earnFigures';
import { fmtEarnUsdc } from '../figures/earnFormats';
import { earnRowStyles } from './earnRowStyles';

/** What the venue's ledger tells of USDC that was lent or taken back. */
export function FlowRow({ flow }: { flow: EarnFlow }) {
  const { t } = useTranslation('qel');
  const { time, operation, amount, interestAmount } = flow;
  const isSupply = operation === 'supply';
  return (
    <View style={earnRowStyles.row} testID="earn-flow">
      <View style={earnRowStyles.facts}>
        <QText size={14} weight="med">
          {t(isSupply ? 'earn.subscribe' : 'earn.redeem')}
        </QText>
        <QText size={12} color={qel.sub}>
          {fmtDateTime(time)}
        </QText>
      </View>
      <View style={earnRowStyles.amount}>
        <QText size={14} weight="med">
          {`${fmtEarnUsdc(amount)} USDC`}
        </QText>
        {!isSupply && interestAmount > 0 && (
          <QText size={12} color={qel.up}>
            {t('earn.inclInterest', { amt: fmtEarnUsdc(interestAmount) })}
          </QText>
        )}
      </View>
    </View>
  );
}
