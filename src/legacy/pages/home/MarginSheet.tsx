import type { ServerPositionRow } from '@contract/backend';
import { StyleSheet, View } from 'react-native';
import {
  liqDistanceOf,
  marginHealthFromDistance,
  type MarginHealth,
} from '@/positions/previews/marginHealth';
import { Card } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { DevBadge } from '@/ui/DevBadge';
import { Sheet, type SheetProps } from '@/ui/sheets/Sheet';
import { SheetScrollView } from '@/ui/sheets/SheetScrollView';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, spacing } from '@/ui/tokens';
import { MarginPill } from '../../cards/MarginPill';
import { ListRow } from '../../kit/ListRow';
import { fmtCoinLiq } from '../../prices/coinPrice';
import { useSzDecimals } from '../../prices/useSzDecimals';
import { liqDistanceText, marginStatusLine } from './marginStatusLine';

interface MarginSheetProps extends Pick<SheetProps, 'open' | 'onClose'> {
  /** The open ones, the nearest to liquidation first. */
  positions: readonly ServerPositionRow[];
  health: MarginHealth;
  isSample: boolean;
  onManage: (positionId: string) => void;
  onDeposit: () => void;
}

/** How near the positions are to their liquidation, and the two ways away from it. */
export function MarginSheet({
  open,
  onClose,
  positions,
  health,
  isSample,
  onManage,
  onDeposit,
}: MarginSheetProps) {
  const [nearest] = positions;
  return (
    <Sheet open={open} onClose={onClose} label="Margin status">
      <SheetScrollView contentContainerStyle={styles.content}>
        {isSample && <DevBadge />}
        <MarginPill level={health} />
        <Text>{marginStatusLine(health, positions)}</Text>
        <Card style={styles.list}>
          {positions.map((position, i) => (
            <PositionLine
              key={position.id}
              position={position}
              isFirst={i === 0}
              onPress={() => onManage(position.id)}
            />
          ))}
        </Card>
        <View style={styles.buttons}>
          <Button title="Deposit" variant="ghost" onPress={onDeposit} style={styles.button} />
          {nearest && (
            <Button
              title="Reduce position"
              variant={health === 'danger' ? 'destructive' : 'ghost'}
              onPress={() => onManage(nearest.id)}
              style={styles.button}
            />
          )}
        </View>
      </SheetScrollView>
    </Sheet>
  );
}

interface PositionLineProps {
  position: ServerPositionRow;
  isFirst: boolean;
  onPress: () => void;
}

function PositionLine({ position, isFirst, onPress }: PositionLineProps) {
  const { symbol } = position;
  const side = position.side === 'short' ? 'short' : 'long';
  const distance = liqDistanceOf(position);
  const away = liqDistanceText(position);
  const szDecimals = useSzDecimals(symbol);
  return (
    <ListRow
      aria-label={`Manage ${symbol}, liquidation ${away} percent away`}
      onPress={onPress}
      style={[styles.row, !isFirst && styles.ruled]}
    >
      <View style={styles.market}>
        <Text variant="monoStrong" numberOfLines={1}>
          {symbol}
        </Text>
        <Text variant="monoCaption" color={colors.side[side]}>
          {side.toUpperCase()}
        </Text>
      </View>
      <View style={styles.figures}>
        <Text variant="mono">{fmtCoinLiq(position.liquidationPrice, szDecimals)}</Text>
        <Text variant="monoCaption" color={colors.margin[marginHealthFromDistance(distance)]}>
          {Number.isFinite(distance) ? `${away}% away` : '—'}
        </Text>
      </View>
    </ListRow>
  );
}

const styles = StyleSheet.create({
  content: { gap: spacing.lg, paddingHorizontal: spacing.gutter, paddingBottom: spacing.lg },
  list: { padding: 0, gap: 0, overflow: 'hidden' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.md,
    padding: spacing.lg,
  },
  ruled: { borderTopWidth: hairlineWidth, borderTopColor: colors.border.hairline },
  market: { flexShrink: 1, gap: 2 },
  figures: { alignItems: 'flex-end', gap: 2 },
  buttons: { flexDirection: 'row', gap: spacing.sm },
  button: { flex: 1 },
});
