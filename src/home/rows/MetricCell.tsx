/*
 * Draws the last cell of a market row: a coloured chip for funding or change, plain text for open
 * interest. The metric picks the case, and `stale` dims only the figures that come with the list.
 */
import { StyleSheet, View } from 'react-native';
import { fmtCompactUsd, fmtFunding } from '@/lib/numberFormat';
import type { AssetRow } from '@/markets/rows/assetRow';
import { ChangeChip } from '@/ui/ChangeChip';
import { FigureChip } from '@/ui/FigureChip';
import { DIM_OPACITY } from '@/ui/loading/Dimmed';
import { QText } from '@/ui/QText';
import type { MarketMetric } from './marketsMetric';

interface MetricCellProps {
  row: AssetRow;
  metric: MarketMetric;
  /** The list could not be read again. The change is live all the same. */
  stale: boolean;
  /** For the lower rows of Home. */
  isSmall?: boolean;
}

export function MetricCell({ row, metric, stale, isSmall = false }: MetricCellProps) {
  const { change24hPct, fundingRate, openInterest } = row;
  // Spread into both kinds of chip, so a row keeps its height when the metric changes between
  // them.
  const chip = isSmall ? { height: 28, size: 12 } : { height: 30, size: 13 };
  const minWidth = isSmall ? 70 : 78;
  switch (metric) {
    // A missing rate counts as 0 and takes the colour for up, as does a rate of exactly 0.
    case 'funding':
      return (
        <View style={stale && styles.old}>
          <FigureChip
            {...chip}
            text={fmtFunding(fundingRate)}
            isUp={(fundingRate ?? 0) >= 0}
            style={[styles.chip, { minWidth }]}
          />
        </View>
      );
    // No chip here, so `isSmall` makes no difference.
    case 'oi':
      return (
        <QText size={13} weight="med" numberOfLines={1} style={stale && styles.old}>
          {fmtCompactUsd(openInterest)}
        </QText>
      );
    // Takes `change`, and leaves `stale` aside since that figure stays live.
    default:
      return <ChangeChip {...chip} pct={change24hPct} width={minWidth} />;
  }
}

const styles = StyleSheet.create({
  chip: { paddingHorizontal: 6 },
  old: { opacity: DIM_OPACITY },
});
