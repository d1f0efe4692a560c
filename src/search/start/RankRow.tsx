import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { preloadChart } from '@/chart/intervals/preloadChart';
import { fmtPct } from '@/lib/numberFormat';
import { fmtPriceFor, splitSymbol } from '@/lib/priceFormat';
import { AssetLogo } from '@/markets/icons/AssetLogo';
import type { AssetRow } from '@/markets/rows/assetRow';
import { useLiveAssetRow } from '@/markets/rows/useLiveRow';
import { changeColor } from '@/ui/changeColor';
import { Touchable } from '@/ui/controls/Touchable';
import { usePressAhead } from '@/ui/controls/usePressAhead';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { pickMarket } from '../history/picks';

export const RANK_ROW_H = 46;

/** From the first on; all others are plain. */
const RANK_COLORS = ['#F6465D', '#F0B90B', '#F0B90B'];

interface RankRowProps {
  row: AssetRow;
  /** From 1. */
  rank: number;
}

/** A market among those that are traded most, at its live price. */
export const RankRow = memo(function RankRow({ row, rank }: RankRowProps) {
  const { symbol, szDecimals, price, change24hPct } = useLiveAssetRow(row);
  const touch = usePressAhead(() => preloadChart(symbol));
  const { base } = splitSymbol(symbol);
  const [priceText, changeText] = [fmtPriceFor(price, szDecimals), fmtPct(change24hPct)];
  return (
    <Touchable
      role="button"
      aria-label={`${base}/USDC`}
      accessibilityHint={`${priceText}, ${changeText}`}
      {...touch}
      onPress={() => pickMarket(symbol)}
      style={({ pressed }) => [rankRowStyles.row, pressed && styles.pressed]}
    >
      <QText size={14} weight="semi" color={RANK_COLORS[rank - 1] ?? qel.sub} style={styles.rank}>
        {rank}
      </QText>
      <AssetLogo symbol={symbol} size={24} />
      <View style={rankRowStyles.name}>
        <QText size={15} weight="semi" numberOfLines={1} adjustsFontSizeToFit style={styles.base}>
          {base}
        </QText>
        <QText size={11} color={qel.sub}>
          /USDC
        </QText>
      </View>
      <QText size={15} weight="med">
        {priceText}
      </QText>
      <QText size={13} weight="med" color={changeColor(change24hPct)} style={rankRowStyles.change}>
        {changeText}
      </QText>
    </Touchable>
  );
});

/** Of the row and of the skeleton that stands in its place. */
export const rankRowStyles = StyleSheet.create({
  row: {
    height: RANK_ROW_H,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 16,
  },
  name: { flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', gap: 2 },
  change: { width: 68, textAlign: 'right' },
});

const styles = StyleSheet.create({
  pressed: { opacity: 0.7 },
  rank: { width: 12 },
  base: { flexShrink: 1 },
});
