import { memo } from 'react';
import { openMarketPage } from '@/chart/intervals/openMarketPage';
import { preloadChart } from '@/chart/intervals/preloadChart';
import { fmtPriceFor, fmtPriceUsdFor, splitSymbol } from '@/lib/priceFormat';
import type { AssetRow } from '@/markets/rows/assetRow';
import { useLiveAssetRow } from '@/markets/rows/useLiveRow';
import { usePressAhead } from '@/ui/controls/usePressAhead';
import { DexTag } from '@/ui/DexTag';
import type { MarketMetric } from '../rows/marketsMetric';
import { MetricCell } from '../rows/MetricCell';
import { HomeLine } from './HomeLine';

interface MoverRowProps {
  row: AssetRow;
  metric?: MarketMetric;
  /** The list could not be read again. */
  stale?: boolean;
}

/** A perpetual market on Home, at its live price. */
export const MoverRow = memo(function MoverRow({
  row,
  metric = 'change',
  stale = false,
}: MoverRowProps) {
  const live = useLiveAssetRow(row);
  const { symbol, dex, szDecimals, price } = live;
  const { base } = splitSymbol(symbol);
  const touch = usePressAhead(() => preloadChart(symbol));
  return (
    <HomeLine
      label={`${base}/USDC`}
      logo={symbol}
      name={base}
      tag={dex && <DexTag dex={dex} />}
      price={fmtPriceFor(price, szDecimals)}
      priceUsd={fmtPriceUsdFor(price, szDecimals)}
      {...touch}
      onPress={() => openMarketPage(symbol)}
    >
      <MetricCell row={live} metric={metric} stale={stale} isSmall />
    </HomeLine>
  );
});
