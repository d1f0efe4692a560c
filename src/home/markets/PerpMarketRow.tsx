import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { openMarketPage } from '@/chart/intervals/openMarketPage';
import { preloadChart } from '@/chart/intervals/preloadChart';
import { fmtCompact } from '@/lib/numberFormat';
import { fmtPriceFor, fmtPriceUsdFor, splitSymbol } from '@/lib/priceFormat';
import type { AssetRow } from '@/markets/rows/assetRow';
import { MarketLine } from '@/markets/rows/MarketLine';
import { useLiveAssetRow } from '@/markets/rows/useLiveRow';
import type { MarketCategory } from '@/markets/tags/marketTags';
import { MARKET_CATEGORY_LABEL_KEY } from '@/markets/tags/tagLabels';
import { usePressAhead } from '@/ui/controls/usePressAhead';
import { DexTag } from '@/ui/DexTag';
import { Tag } from '@/ui/figures/Tag';
import type { MarketMetric } from '../rows/marketsMetric';
import { MetricCell } from '../rows/MetricCell';

interface PerpMarketRowProps {
  row: AssetRow;
  metric: MarketMetric;
  onToggleFav: (symbol: string) => void;
  /** Shown where markets of all kinds stand among each other, but for crypto. */
  category?: MarketCategory;
  /** The list could not be read again. */
  stale?: boolean;
}

/** A perpetual market in a list, at its live price. A tap opens it, a long press stars it. */
export const PerpMarketRow = memo(function PerpMarketRow({
  row,
  metric,
  onToggleFav,
  category = 'crypto',
  stale = false,
}: PerpMarketRowProps) {
  const { t } = useTranslation('qel');
  const live = useLiveAssetRow(row);
  const { symbol, name, dex, szDecimals, price, volume, isFavorite } = live;
  const touch = usePressAhead(() => preloadChart(symbol));
  const isCrypto = category === 'crypto';
  return (
    <MarketLine
      logo={symbol}
      name={splitSymbol(symbol).base}
      quote="USDC"
      isFavorite={isFavorite}
      tags={
        <>
          {/* Two dexes may list the same name: where room is short, this tag stays. */}
          {dex && <DexTag dex={dex} />}
          <Tag text={t('markets.perp')} />
        </>
      }
      about={isCrypto ? splitSymbol(name).base : t(MARKET_CATEGORY_LABEL_KEY[category])}
      isAboutTag={!isCrypto}
      volume={fmtCompact(volume)}
      price={fmtPriceFor(price, szDecimals)}
      priceUsd={fmtPriceUsdFor(price, szDecimals)}
      isOld={stale}
      {...touch}
      onPress={() => openMarketPage(symbol)}
      onLongPress={() => onToggleFav(symbol)}
    >
      <MetricCell row={live} metric={metric} stale={stale} />
    </MarketLine>
  );
});
