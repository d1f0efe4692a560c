import type { Withdrawal } from '@contract/backend';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { NETWORKS } from '@/funds/networks/networks';
import { fmtDateTime } from '@/lib/timeFormat';
import { Touchable } from '@/ui/controls/Touchable';
import { Tag } from '@/ui/figures/Tag';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { fmtWithdrawAmount } from './fmtWithdrawAmount';
import { networkOf } from './withdrawalDetail';
import { withdrawalStatus } from './withdrawalStatus';

interface WithdrawalRowProps {
  row: Withdrawal;
  isConfirmed: boolean;
}

/** One withdrawal, and the way to its details. */
export function WithdrawalRow({ row, isConfirmed }: WithdrawalRowProps) {
  const { t } = useTranslation('qel');
  const { withdrawalId: id, createdAt, amountUsdc } = row;
  const isSend = networkOf(row) === 'hyperliquid';
  return (
    <Touchable
      role="button"
      onPress={() => pushGuarded({ pathname: '/qwithdraw-detail', params: { id } })}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <View style={styles.facts}>
        <QText size={15} weight="semi">
          USDC
        </QText>
        <View style={styles.line}>
          <QText size={12} color={qel.sub}>
            {fmtDateTime(Date.parse(createdAt))}
          </QText>
          {isSend && <Tag text={NETWORKS.hyperliquid.ticker} />}
        </View>
      </View>
      <View style={styles.result}>
        <QText size={15} weight="med" color={qel.down}>
          −{fmtWithdrawAmount(amountUsdc)}
        </QText>
        <QText size={12} color={qel.sub} style={styles.status}>
          {t(isConfirmed ? 'withdraw.stateVenueConfirmed' : withdrawalStatus(row.state))}
        </QText>
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: 12,
    paddingVertical: 12,
    borderBottomWidth: 1,
    borderBottomColor: qel.line,
  },
  facts: { flexShrink: 1, gap: 4 },
  // With large text the network stands below the time.
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  result: { flex: 1, minWidth: '28%', alignItems: 'flex-end', gap: 4 },
  status: { textAlign: 'right' },
  pressed: { opacity: 0.75 },
});
