/*
 * Offers the intervals for one metric and writes the choice to the shared prefs, from which the
 * card of that metric reads it.
 */
import { useTranslation } from 'react-i18next';
import { MARKET_DATA_INTERVALS } from '../series/marketDataIntervals';
import { useMarketDataPrefs, type MarketDataMetric } from '../series/marketDataPrefs';
import { ChoiceChip } from './ChoiceChip';

export function IntervalChip({ title, metric }: { title: string; metric: MarketDataMetric }) {
  // Each id in MARKET_DATA_INTERVALS needs its own text, under `marketData.interval` followed by
  // the id.
  const { t } = useTranslation('qel');
  const { intervals, setInterval } = useMarketDataPrefs();
  return (
    <ChoiceChip
      title={title}
      choices={MARKET_DATA_INTERVALS.map((id) => ({ id, label: t(`marketData.interval${id}`) }))}
      current={intervals[metric]}
      onSelect={(interval) => setInterval(metric, interval)}
    />
  );
}
