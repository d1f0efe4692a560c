import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { preloadChart } from '@/chart/intervals/preloadChart';
import { fmtPriceFor, splitSymbol } from '@/lib/priceFormat';
import type { AssetRow } from '@/markets/rows/assetRow';
import { PairLine } from '@/markets/rows/PairLine';
import { useLiveAssetRow } from '@/markets/rows/useLiveRow';
import type { MarketCategory } from '@/markets/tags/marketTags';
import { MARKET_CATEGORY_LABEL_KEY } from '@/markets/tags/tagLabels';
import { usePressAhead } from '@/ui/controls/usePressAhead';
import { DexTag } from '@/ui/DexTag';
import { Tag } from '@/ui/figures/Tag';
import { pickMarket } from '../history/picks';
import { Highlighted } from './Highlighted';
import { resultRowStyles } from './resultRowStyles';

interface MarketResultProps {
  row: AssetRow;
  category: MarketCategory;
  query: string;
}

/** A perpetual market that was found, at its live price. */
export const MarketResult = memo(function MarketResult({
  row,
  category,
  query,
}: MarketResultProps) {
  const { t } = useTranslation('qel');
  const { symbol, name, dex, szDecimals, maxLeverage, price, change24hPct } = useLiveAssetRow(row);
  const touch = usePressAhead(() => preloadChart(symbol));
  const { base } = splitSymbol(symbol);
  return (
    <PairLine
      logo={symbol}
      name={base}
      title={<Highlighted text={base} query={query} size={15} weight="semi" />}
      aria-label={t('markets.pairPerp', { pair: `${base}/USDC` })}
      quote="USDC"
      tags={
        <>
          {dex && <DexTag dex={dex} />}
          {maxLeverage !== undefined && <Tag text={`${maxLeverage}x`} />}
          {category !== 'crypto' && <Tag text={t(MARKET_CATEGORY_LABEL_KEY[category])} />}
        </>
      }
      detail={splitSymbol(name).base}
      price={fmtPriceFor(price, szDecimals)}
      change={change24hPct}
      {...touch}
      onPress={() => pickMarket(symbol)}
      style={resultRowStyles.row}
    />
  );
});
