/*
 * Draws the basis card: the stored interval picks the series, `basisPlot` turns its points into a
 * plot, and SectionCard shows it. The chip writes a new interval to the shared prefs, which
 * renders this card again with the other series.
 */
import { useTranslation } from 'react-i18next';
import { qel } from '@/ui/tokens';
import { basisPlot } from '../plots/basisPlot';
import { useFixedDecimals } from '../plots/useFixedDecimals';
import { useMarketDataPrefs } from '../series/marketDataPrefs';
import { useMarketDataSeries } from '../series/useMarketDataSeries';
import { IntervalChip } from './IntervalChip';
import { SectionCard } from './SectionCard';

interface BasisSectionProps {
  symbol: string;
  szDecimals?: number;
}

export function BasisSection({ symbol, szDecimals }: BasisSectionProps) {
  const { t } = useTranslation('qel');
  const fixed = useFixedDecimals();
  // Selects just this one value, so a change to the open interest card's choices does not render
  // this one.
  const interval = useMarketDataPrefs(({ intervals }) => intervals.basis);
  // Without points the plot stays undefined and the card shows an empty frame; the words for no
  // data appear only when the plot is null.
  const { data: points } = useMarketDataSeries(symbol, 'basis', interval);
  const title = t('marketData.basis');
  return (
    <SectionCard
      title={title}
      explanation={t('marketData.explainBasisBody')}
      chips={<IntervalChip title={title} metric="basis" />}
      plot={points ? basisPlot(points, interval, szDecimals, fixed) : undefined}
      legend={[
        { kind: 'dash', color: qel.accent, label: t('marketData.legendMark') },
        { kind: 'dash', color: qel.text, label: t('marketData.legendIndex') },
        { kind: 'swatch', color: qel.accent, label: t('marketData.legendBasis') },
      ]}
    />
  );
}
