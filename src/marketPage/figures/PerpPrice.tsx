import { useTranslation } from 'react-i18next';
import { fmtCompact } from '@/lib/numberFormat';
import { KV } from '@/ui/figures/KV';
import { FundingStat } from './FundingStat';
import { PriceBlock } from './PriceBlock';
import { priceText } from './priceText';
import { useDayRange } from './useDayRange';
import { usePerpFigures } from './usePerpFigures';

/** Which of its prices a market shows large. */
export type PriceSource = 'last' | 'mark' | 'index';

const SOURCES = {
  last: { label: 'markets.lastPrice', next: 'mark' },
  mark: { label: 'markets.markPrice', next: 'index' },
  index: { label: 'markets.indexPrice', next: 'last' },
} as const;

interface PerpPriceProps {
  symbol: string;
  source: PriceSource;
  onSource: (source: PriceSource) => void;
}

export function PerpPrice({ symbol, source, onSource }: PerpPriceProps) {
  const { t } = useTranslation('qel');
  const figures = usePerpFigures(symbol);
  const range = useDayRange(symbol);
  const { decimals } = figures;
  const { label, next } = SOURCES[source];
  return (
    <PriceBlock
      label={t(label)}
      onLabel={() => onSource(next)}
      price={priceText(figures[source], decimals)}
      change={figures.change}
      mark={priceText(figures.mark, decimals)}
    >
      <KV k={t('markets.high24h')} v={priceText(range?.high, decimals)} />
      <KV k={t('markets.low24h')} v={priceText(range?.low, decimals)} />
      {!figures.lacksFunding && <FundingStat rate={figures.funding} />}
      <KV k={t('markets.vol24hUsdc')} v={fmtCompact(figures.volume)} />
    </PriceBlock>
  );
}
