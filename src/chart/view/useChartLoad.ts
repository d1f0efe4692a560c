import { asRead, hasContent, type LoadPhase } from '@/ui/loading/loadPhase';
import { useDelayedFlag } from '@/ui/loading/useDelayedFlag';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import type { Candles } from '@/venue/candles/candle';
import { useChartCandles } from '../candles/useChartCandles';
import type { ChartSeries } from '../intervals/chartSeries';

/** A drawn chart that is this old while it is read again is dimmed. */
const STALE_REFRESH_AGE_MS = 60_000;
/** A read that ends sooner dims nothing. */
const DIM_AFTER_MS = 250;

interface LoadedCandles {
  candles: Candles;
  historyEnd: boolean;
}

const NOTHING: LoadedCandles = { candles: [], historyEnd: false };
const isEmptyAnswer = ({ candles }: LoadedCandles) => candles.length === 0;

/** The candles of a series, and how far they can be trusted. */
export function useChartLoad(coin: string, seriesKey: string, { item, bars }: ChartSeries) {
  const feed = useChartCandles(coin, item, bars);
  const { candles, historyEnd, error, ready, updatedAt } = feed;
  const isReading = feed.loading || feed.reading;
  const load = useLoadPhase(
    asRead<LoadedCandles>({
      data: { candles, historyEnd },
      loading: isReading,
      error,
      retry: feed.retry,
      ready,
      updatedAt,
    }),
    { key: seriesKey, isEmpty: isEmptyAnswer, selfRereads: true },
  );
  const isOldRefresh = load.phase === 'refreshing' && (load.ageMs ?? 0) > STALE_REFRESH_AGE_MS;
  const isLongRefresh = useDelayedFlag(isOldRefresh, DIM_AFTER_MS);
  const shown = hasContent(load.phase) ? (load.data ?? NOTHING) : NOTHING;
  return {
    candles: shown.candles,
    historyEnd: shown.historyEnd,
    phase: load.phase as LoadPhase,
    isOld: load.phase === 'stale' || feed.quietSince !== null || isLongRefresh,
    isReading,
    hasError: error !== null,
    loadOlder: feed.loadOlder,
    /** Of the visible load: one at a time. */
    retry: load.retry,
    retrying: load.retrying,
    /** Starts the feed over. */
    restart: feed.retry,
  };
}
