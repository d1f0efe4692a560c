import type { OnrampOrder } from '@contract/backend';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatDepositCashUsd } from '@/funds/deposit/cash/depositCashAmount';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { consentMemberCancellable, consentMemberState } from './cashStatus';

interface ConsentMemberRowProps {
  order: OnrampOrder;
  onCancel: () => void;
}

/** An earlier purchase that is still open. */
export function ConsentMemberRow({ order, onCancel }: ConsentMemberRowProps) {
  const { t } = useTranslation('qel');
  const { amount, amountUnit } = order;
  const bought = amountUnit === 'usdc' && amount ? ` · ${formatDepositCashUsd(amount)}` : '';
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <QText weight="med">{t('deposit.cashRowTitle') + bought}</QText>
        <QText size={12} color={qel.sub}>
          {consentMemberState(order, t)}
        </QText>
      </View>
      {consentMemberCancellable(order) && (
        <Touchable role="button" hitSlop={12} onPress={onCancel}>
          <QText size={12} weight="med" color={qel.down}>
            {t('deposit.cancelPurchase')}
          </QText>
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 8,
    backgroundColor: qel.input,
  },
  texts: { flex: 1, gap: 3 },
});
