import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { fmtPriceFor } from '@/lib/priceFormat';
import { PairLine } from '@/markets/rows/PairLine';
import { useLiveSpotRow } from '@/markets/rows/useLiveRow';
import { preloadPair } from '@/spot/pairs/dailyCandles';
import { spotPairName } from '@/spot/pairs/spotMarkets';
import type { SpotRowView } from '@/spot/pairs/spotRowViews';
import { tokenText } from '@/spot/pairs/tokenText';
import { usePressAhead } from '@/ui/controls/usePressAhead';
import { Tag } from '@/ui/figures/Tag';
import { pickPair } from '../history/picks';
import { Highlighted } from './Highlighted';
import { resultRowStyles } from './resultRowStyles';

interface PairResultProps {
  row: SpotRowView;
  query: string;
}

/** A spot pair that was found, at its live price. */
export const PairResult = memo(function PairResult({ row, query }: PairResultProps) {
  const { t } = useTranslation('qel');
  const { price, change24hPct } = useLiveSpotRow(row);
  const { index, wireCoin, displayName, logo, quoteSymbol, szDecimals } = row;
  const touch = usePressAhead(() => preloadPair(wireCoin));
  return (
    <PairLine
      logo={logo}
      name={displayName}
      title={<Highlighted text={displayName} query={query} size={15} weight="semi" />}
      aria-label={t('markets.pairSpot', { pair: spotPairName(row) })}
      quote={quoteSymbol}
      tags={<Tag text={t('markets.segSpot')} />}
      detail={tokenText(row)}
      price={price > 0 ? fmtPriceFor(price, szDecimals, 'spot') : '—'}
      change={change24hPct}
      {...touch}
      onPress={() => pickPair(index)}
      style={resultRowStyles.row}
    />
  );
});
