import type { ServerPositionRow } from '@contract/backend';
import { Pressable, StyleSheet, View } from 'react-native';
import { fmtNum, fmtSignedUsd, fmtUsd } from '@/lib/numberFormat';
import { AssetLogo } from '@/markets/icons/AssetLogo';
import { liqDistanceOf, marginHealthFromDistance } from '@/positions/previews/marginHealth';
import { Card } from '@/ui/Card';
import { Divider } from '@/ui/Divider';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';
import { DotPill } from '../../cards/DotPill';
import { MarginPill } from '../../cards/MarginPill';
import { pnlColor, PnLText } from '../../cards/PnLText';
import { DetailRow } from '../../kit/DetailRow';
import { fmtCoinLiq, fmtCoinPrice } from '../../prices/coinPrice';
import { useSzDecimals } from '../../prices/useSzDecimals';

interface PositionCardProps {
  position: ServerPositionRow;
  onPress: () => void;
}

/** A position with all its figures. */
export function PositionCard({ position, onPress }: PositionCardProps) {
  const { symbol, leverage, size, realizedPnl } = position;
  const side = position.side === 'short' ? 'short' : 'long';
  const szDecimals = useSzDecimals(symbol);
  return (
    <Pressable
      role="button"
      aria-label={`Manage ${symbol} position`}
      onPress={onPress}
      style={({ pressed }) => pressed && styles.pressed}
    >
      <Card>
        <View style={styles.head}>
          <AssetLogo symbol={symbol} size={28} />
          <Text variant="heading" numberOfLines={1} style={styles.symbol}>
            {symbol}
          </Text>
          <View>
            <DotPill
              color={colors.side[side]}
              label={`${side.toUpperCase()} ${fmtNum(leverage, 1)}x`}
            />
          </View>
          <View style={styles.margin}>
            <MarginPill level={marginHealthFromDistance(liqDistanceOf(position))} />
          </View>
        </View>
        <Divider />
        <Text variant="label">Unrealized PnL</Text>
        <PnLText value={position.unrealizedPnl} size="heading" />
        <DetailRow name="Size" value={`${fmtNum(size, 6)} ${symbol}`} />
        <DetailRow name="Entry" value={fmtCoinPrice(position.entryPrice, szDecimals)} />
        <DetailRow name="Mark" value={fmtCoinPrice(position.markPrice, szDecimals)} />
        <DetailRow
          name="Liquidation"
          value={fmtCoinLiq(position.liquidationPrice, szDecimals)}
          color={colors.margin.caution}
        />
        <DetailRow name="Collateral" value={fmtUsd(position.collateral)} />
        <DetailRow
          name="Realized PnL"
          value={fmtSignedUsd(realizedPnl)}
          color={pnlColor(realizedPnl)}
        />
        <Text variant="caption">Tap to manage — close 25/50/100%</Text>
      </Card>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pressed: { opacity: 0.85 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm },
  symbol: { flexShrink: 1 },
  margin: { flexGrow: 1, alignItems: 'flex-end' },
});
