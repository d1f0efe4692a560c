import { StyleSheet, View } from 'react-native';
import { fmtNum, fmtPct } from '@/lib/numberFormat';
import { Touchable } from '@/ui/controls/Touchable';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';
import { pnlColor } from '../../cards/PnLText';
import { DetailRow } from '../../kit/DetailRow';
import { receiptsLine } from '../track/receiptsLine';
import { fmtDrawdown } from './EquitySection';
import type { TraderVM } from './traderVM';

interface TrackRecordProps {
  vm: TraderVM;
  onOpenReceipts?: (days: 30 | 90) => void;
}

/** What a trader has done, where that was followed; each figure leads to the trades behind it. */
export function TrackRecord({ vm, onOpenReceipts }: TrackRecordProps) {
  const { winRatePct, pnl30dPct, pnl90dPct, drawdownPct, tradeFreq, perMarket = [] } = vm;
  if (winRatePct === undefined) return null;
  const receipts = receiptsLine(vm);
  const open = (days: 30 | 90) => onOpenReceipts && (() => onOpenReceipts(days));
  return (
    <View style={styles.section}>
      <Text variant="label">Track record</Text>
      {onOpenReceipts && <Text variant="caption">Tap a stat to see its receipts</Text>}
      <View style={styles.grid}>
        <Stat
          label="30d return"
          value={fmtPct(pnl30dPct)}
          color={pnlColor(pnl30dPct)}
          onPress={open(30)}
        />
        {pnl90dPct !== undefined && (
          <Stat
            label="90d return"
            value={fmtPct(pnl90dPct)}
            color={pnlColor(pnl90dPct)}
            onPress={open(90)}
          />
        )}
        <Stat label="Win rate" value={`${Math.round(winRatePct)}%`} onPress={open(30)} />
        {drawdownPct !== undefined && (
          <Stat
            label="Max drawdown"
            value={fmtDrawdown(drawdownPct)}
            color={colors.pnl.loss}
            onPress={open(30)}
          />
        )}
        {tradeFreq !== undefined && (
          <Stat label="Trades / day" value={fmtNum(tradeFreq, 1)} onPress={open(30)} />
        )}
      </View>
      {perMarket.map(({ market, returnPct }) => (
        <DetailRow
          key={market}
          name={market}
          value={fmtPct(returnPct)}
          color={pnlColor(returnPct)}
        />
      ))}
      {receipts && <Text variant="caption">{receipts}</Text>}
    </View>
  );
}

interface StatProps {
  label: string;
  value: string;
  color?: string;
  onPress?: () => void;
}

function Stat({ label, value, color, onPress }: StatProps) {
  const figures = (
    <>
      <Text variant="caption">{label}</Text>
      <Text variant="monoStrong" color={color}>
        {value}
      </Text>
    </>
  );
  if (!onPress) return <View style={styles.stat}>{figures}</View>;
  return (
    <Touchable
      role="button"
      aria-label={`${label} — view receipts`}
      onPress={onPress}
      style={({ pressed }) => [styles.stat, pressed && styles.pressed]}
    >
      {figures}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  section: { gap: spacing.md },
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: spacing.sm },
  stat: { width: '50%', minHeight: 44, justifyContent: 'center', gap: 2 },
  pressed: { opacity: 0.6 },
});
