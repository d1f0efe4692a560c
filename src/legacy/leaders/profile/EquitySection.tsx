import { StyleSheet, View } from 'react-native';
import { fmtPct, fmtUsdAuto } from '@/lib/numberFormat';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';
import { DepositFundsButton } from '../../cards/DepositFundsButton';
import { pnlColor, PnLText } from '../../cards/PnLText';
import { Dropdown } from '../../kit/Dropdown';
import { MiniLineChart } from '../../kit/MiniLineChart';
import { TRADER_PERIODS, type TraderPeriod } from '../builtIn/traderFigures';
import type { TraderVM } from './traderVM';

interface EquitySectionProps {
  vm: TraderVM;
  isOwner: boolean;
  period?: TraderPeriod;
  onPeriodChange?: (period: TraderPeriod) => void;
}

export function EquitySection({ vm, isOwner, period, onPeriodChange }: EquitySectionProps) {
  // Nobody else's account is the user's to fund.
  if (isOwner && !vm.funded) {
    return (
      <View style={styles.section}>
        <Text>Fund your account to start trading and copying.</Text>
        <DepositFundsButton />
      </View>
    );
  }
  const { equity, pnl30dUsd, pnl30dPct, drawdownPct, curve, simulated } = vm;
  return (
    <View style={styles.section}>
      <View style={styles.top}>
        <Text variant="equity" numberOfLines={1} adjustsFontSizeToFit style={styles.equity}>
          {fmtUsdAuto(equity)}
        </Text>
        {onPeriodChange && (
          <Dropdown
            accessibilityLabel="Chart period"
            value={period ?? '30d'}
            options={TRADER_PERIODS}
            onChange={(chosen) => onPeriodChange(chosen as TraderPeriod)}
          />
        )}
      </View>
      {pnl30dUsd !== undefined && (
        <View style={styles.pnl}>
          <PnLText value={pnl30dUsd} size="heading" />
          <Text variant="mono" color={pnlColor(pnl30dUsd)}>
            {fmtPct(pnl30dPct)}
          </Text>
          {!onPeriodChange && <Text variant="label">· 30d</Text>}
        </View>
      )}
      {drawdownPct !== undefined && (
        <Text variant="label">
          Max drawdown{' '}
          <Text variant="monoLabel" color={colors.pnl.loss}>
            {fmtDrawdown(drawdownPct)}
          </Text>
        </Text>
      )}
      {curve.length > 1 && (
        <>
          <MiniLineChart points={curve} height={120} color={pnlColor(pnl30dUsd)} />
          {simulated && (
            <Text variant="caption">
              <Text variant="caption" color={colors.margin.caution}>
                SAMPLE
              </Text>{' '}
              — live history coming
            </Text>
          )}
        </>
      )}
    </View>
  );
}

/** A fall, whichever sign it came with. */
export const fmtDrawdown = (pct: number): string => fmtPct(-Math.abs(pct) || 0);

const styles = StyleSheet.create({
  section: { gap: spacing.sm },
  top: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.md,
  },
  equity: { flexShrink: 1 },
  pnl: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', gap: spacing.sm },
});
