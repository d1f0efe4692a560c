import { useState } from 'react';
import { DEFAULT_OFFSET, VISIBLE_BARS } from '../window/visibleWindow';
import type { ChartView, Crosshair } from './chartGestures';

const FIRST_VIEW: ChartView = { offset: DEFAULT_OFFSET, rest: 0, bars: VISIBLE_BARS };

/**
 * What of a series is in view, and where the crosshair stands. Another series begins at its newest
 * candle, with the same zoom.
 */
export function useChartView(seriesKey: string) {
  const [view, setView] = useState(FIRST_VIEW);
  const [crosshair, setCrosshair] = useState<Crosshair | null>(null);
  const [shownKey, setShownKey] = useState(seriesKey);
  if (shownKey !== seriesKey) {
    setShownKey(seriesKey);
    setView({ ...FIRST_VIEW, bars: view.bars });
    setCrosshair(null);
  }
  const show = (change: Partial<ChartView>) => setView((current) => ({ ...current, ...change }));
  return { view, show, crosshair, setCrosshair };
}
