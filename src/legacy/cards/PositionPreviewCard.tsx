import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { fmtFunding, fmtPct, fmtUsdAuto, shownChange } from '@/lib/numberFormat';
import { AssetLogo } from '@/markets/icons/AssetLogo';
import type { PositionPreview } from '@/positions/previews/positionPreview';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, spacing } from '@/ui/tokens';
import { ListRow } from '../kit/ListRow';
import { fmtCoinLiq, fmtCoinPrice } from '../prices/coinPrice';
import { useSzDecimals } from '../prices/useSzDecimals';
import { PnLText, pnlColor } from './PnLText';

interface PositionPreviewCardProps {
  position: PositionPreview;
  onPress: () => void;
  /** Of its list: no line stands below it. */
  isLast?: boolean;
}

export function PositionPreviewCard({
  position,
  onPress,
  isLast = false,
}: PositionPreviewCardProps) {
  const { symbol, side, leverage, unrealizedPnl, pnlPct, notional, fundingRate } = position;
  const { copiedFrom } = position;
  const szDecimals = useSzDecimals(symbol);
  const isInDanger = position.marginLevel === 'danger';
  const { danger } = colors.margin;
  return (
    <ListRow onPress={onPress} style={[styles.card, !isLast && styles.ruled]}>
      <View style={styles.line}>
        <AssetLogo symbol={symbol} size={24} />
        <Text variant="monoStrong" numberOfLines={1} style={styles.symbol}>
          {symbol}
        </Text>
        <Text variant="monoCaption" numberOfLines={1} color={colors.side[side]} style={styles.side}>
          {side === 'long' ? 'LONG' : 'SHORT'}
          {leverage !== undefined && ` ${leverage}x`}
        </Text>
        <View style={styles.profit}>
          <PnLText value={unrealizedPnl} />
          {pnlPct !== undefined && (
            <Text variant="monoCaption" color={pnlColor(unrealizedPnl)}>
              {fmtPct(shownChange(pnlPct))}
            </Text>
          )}
        </View>
      </View>

      <View style={styles.line}>
        <Column name="Size">
          <Text variant="monoLabel" color={colors.text.primary}>
            {fmtUsdAuto(notional)}
          </Text>
        </Column>
        <Column name="Liq. price">
          <View style={styles.marked}>
            {isInDanger && (
              <Ionicons
                name="alert-circle"
                size={13}
                color={danger}
                role="img"
                aria-label="Near liquidation"
              />
            )}
            <Text variant="monoLabel" color={isInDanger ? danger : colors.text.primary}>
              {fmtCoinLiq(position.liquidationPrice, szDecimals)}
            </Text>
          </View>
        </Column>
        <Column name="Funding">
          {fundingRate === undefined ? (
            <Text variant="monoLabel" color={colors.text.muted}>
              —
            </Text>
          ) : (
            <Text variant="monoLabel" color={colors.pnl.profit}>
              {fmtFunding(fundingRate)} / 1h
            </Text>
          )}
        </Column>
      </View>

      {copiedFrom === undefined && <Stops position={position} szDecimals={szDecimals} />}
      {copiedFrom !== undefined && (
        <Text variant="caption" aria-label={`Copying ${copiedFrom}`}>
          Copying{' '}
          <Text variant="caption" color={colors.accent.paper}>
            {copiedFrom}
          </Text>
        </Text>
      )}
    </ListRow>
  );
}

interface StopsProps {
  position: PositionPreview;
  szDecimals?: number;
}

function Stops({ position, szDecimals }: StopsProps) {
  const { takeProfit, stopLoss, stopsNeedConfirmation } = position;
  if (takeProfit === undefined && stopLoss === undefined && !stopsNeedConfirmation) return null;
  const { profit, loss } = colors.pnl;
  return (
    <>
      <View style={styles.line}>
        {(
          [
            ['Take profit', takeProfit, profit],
            ['Stop loss', stopLoss, loss],
          ] as const
        ).map(([name, price, color]) => (
          <Column key={name} name={name}>
            <Text variant="monoLabel" color={price === undefined ? colors.text.muted : color}>
              {price === undefined ? 'Not set' : fmtCoinPrice(price, szDecimals)}
            </Text>
          </Column>
        ))}
        <View style={styles.column} />
      </View>
      {stopsNeedConfirmation && (
        <Text variant="caption" color={colors.margin.caution}>
          Stops need confirming — tap to arm or dismiss
        </Text>
      )}
    </>
  );
}

function Column({ name, children }: { name: string; children: ReactNode }) {
  return (
    <View style={styles.column}>
      <Text variant="caption">{name}</Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md, paddingVertical: spacing.md },
  ruled: { borderBottomWidth: hairlineWidth, borderBottomColor: colors.border.hairline },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  symbol: { flexShrink: 1 },
  side: { flexShrink: 0 },
  profit: { flexGrow: 1, alignItems: 'flex-end', gap: 2 },
  column: { flex: 1, gap: 2 },
  marked: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
});
