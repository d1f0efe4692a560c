import { StyleSheet, View } from 'react-native';
import { fmtRelativeTime, fmtSignedUsd } from '@/lib/numberFormat';
import { Divider } from '@/ui/Divider';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';
import { pnlColor } from '../../cards/PnLText';
import { DetailRow } from '../../kit/DetailRow';
import type { LeaderEvent } from '../../opening/useLeaderTrade';
import { fmtCoinPrice } from '../../prices/coinPrice';
import { useSzDecimals } from '../../prices/useSzDecimals';

export function ClosedTrade({ event }: { event: LeaderEvent }) {
  const { market, side, leverage, entryPrice, realizedPnlUsd, ts } = event;
  const szDecimals = useSzDecimals(market);
  return (
    <View style={styles.rows}>
      <Text variant="heading">Trade closed</Text>
      <Text variant="monoCaption" color={colors.text.muted}>
        closed {fmtRelativeTime(ts)}
      </Text>
      <Divider />
      <DetailRow name="Market" value={market} />
      <DetailRow name="Side" value={side.toUpperCase()} color={colors.side[side]} />
      <DetailRow name="Leverage" value={leverage > 0 ? `${leverage}x` : '—'} />
      <DetailRow name="Entry" value={fmtCoinPrice(entryPrice, szDecimals)} />
      <DetailRow name="Exit" value="—" />
      <Divider />
      <DetailRow
        name="Realized PnL"
        value={fmtSignedUsd(realizedPnlUsd)}
        color={pnlColor(realizedPnlUsd ?? 0)}
      />
      <DetailRow name="Duration" value="—" />
    </View>
  );
}

const styles = StyleSheet.create({ rows: { gap: spacing.sm } });
