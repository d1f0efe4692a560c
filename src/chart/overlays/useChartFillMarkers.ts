import { useVenueFillHistory } from '@/portfolio/fills/useVenueFillHistory';
import { groupFillsToOrderMarkers, type OrderMarker } from './fillMarkers';

const NO_MARKERS: readonly OrderMarker[] = [];

/** The orders of a coin that belong on its chart. Without a user nothing is read. */
export function useChartFillMarkers(
  user: string | null | undefined,
  coin: string,
): readonly OrderMarker[] {
  const { data: fills, dataUpdatedAt } = useVenueFillHistory(user);
  return fills ? groupFillsToOrderMarkers(fills, coin, dataUpdatedAt) : NO_MARKERS;
}
