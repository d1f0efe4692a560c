import type { ServerMarketRow } from '@contract/backend';
import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { fmtCompactUsd, fmtFunding, fmtPct } from '@/lib/numberFormat';
import { hlCoin } from '@/lib/venueCoin';
import { perpFigures } from '@/markets/figures/perpFigures';
import { FundingCountdown } from '@/trade/book/FundingCountdown';
import { Text } from '@/ui/Text';
import { colors, fontSize, lineHeight, spacing } from '@/ui/tokens';
import { useHlAssetCtx } from '@/venue/prices/useHlAssetCtx';
import { pnlColor } from '../cards/PnLText';
import { fmtCoinPrice } from '../prices/coinPrice';
import { DataCell } from './DataCell';

/** What is told of a market in figures. It alone is drawn anew with each price. */
export function RoomFigures({ market }: { market: ServerMarketRow }) {
  const ctx = useHlAssetCtx(hlCoin(market.symbol));
  const { mark, index, change, funding, openInterest, volume } = perpFigures(
    ctx,
    market,
    undefined,
  );
  // The backend's range is as old as its last answer.
  const high = Math.max(mark, Number(market.high24h || mark));
  const low = Math.min(mark, Number(market.low24h || mark));
  const price = (figure: number) => fmtCoinPrice(figure || undefined, market.szDecimals);
  return (
    <>
      <View style={styles.price}>
        <Text variant="monoStrong" style={styles.large}>
          {price(mark)}
        </Text>
        <Text variant="mono" color={pnlColor(change)}>
          {fmtPct(change)}
        </Text>
      </View>
      <View style={styles.cells}>
        <DataCell
          label="Funding /1h"
          value={fmtFunding(funding)}
          valueColor={colors.pnl.profit}
          sub={
            <View style={styles.countdown}>
              <Ionicons name="time-outline" size={11} color={colors.text.muted} />
              <FundingCountdown />
            </View>
          }
        />
        <DataCell label="Open Interest" value={fmtCompactUsd(openInterest)} />
        <DataCell label="24h Volume" value={fmtCompactUsd(volume)} />
      </View>
      <View style={styles.cells}>
        <DataCell label="Mark" value={price(mark)} />
        <DataCell label="Index" value={price(index || mark)} />
        <DataCell
          label="24h H / L"
          value={price(high)}
          sub={
            <Text variant="monoCaption" numberOfLines={1} color={colors.text.secondary}>
              {price(low)}
            </Text>
          }
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  price: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: spacing.md },
  large: { fontSize: fontSize.equity, lineHeight: lineHeight(fontSize.equity, 'numeral') },
  cells: { flexDirection: 'row', gap: spacing.sm },
  countdown: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
});
