/*
 * Draws the open interest card from two stored choices, the interval and the mode. The interval
 * decides which series is read, while the mode only reaches `openInterestPlot`, so switching
 * between single and double redraws the points already there.
 */
import { useTranslation } from 'react-i18next';
import { qel } from '@/ui/tokens';
import { openInterestPlot } from '../plots/openInterestPlot';
import { useFixedDecimals } from '../plots/useFixedDecimals';
import { useMarketDataPrefs } from '../series/marketDataPrefs';
import { useMarketDataSeries } from '../series/useMarketDataSeries';
import { ChoiceChip } from './ChoiceChip';
import { IntervalChip } from './IntervalChip';
import { SectionCard } from './SectionCard';

export function OpenInterestSection({ symbol }: { symbol: string }) {
  const { t } = useTranslation('qel');
  const fixed = useFixedDecimals();
  // Taken without a selector, so a change to another metric's interval renders this card too.
  const { intervals, oiMode, setOiMode } = useMarketDataPrefs();
  const { data: points } = useMarketDataSeries(symbol, 'oi', intervals.oi);
  // Both chips carry this title; their spoken names differ by the choice that follows it.
  const title = t('marketData.openInterest');
  return (
    <SectionCard
      title={title}
      explanation={t('marketData.explainOiBody')}
      chips={
        <>
          <IntervalChip title={title} metric="oi" />
          <ChoiceChip
            title={title}
            choices={[
              { id: 'single', label: t('marketData.single') },
              { id: 'double', label: t('marketData.double') },
            ]}
            current={oiMode}
            onSelect={setOiMode}
          />
        </>
      }
      plot={points ? openInterestPlot(points, intervals.oi, oiMode, fixed) : undefined}
      legend={[
        { kind: 'swatch', color: qel.accent, label: t('marketData.legendOi') },
        { kind: 'dash', color: qel.text, label: t('marketData.legendNotional') },
      ]}
    />
  );
}
