/*
 * Ties the stuck watch to the life of a chart component: an undrawn chart begins a wait and ticks
 * on a timer, and its cleanup stops the timer and leaves.
 */
import { useEffect } from 'react';
import { quietly } from '@/core/quietly';
import { reportDiag } from '@/core/reports/reports';
import { clearSure, sureInterval, timerStallSnapshot } from '@/core/timers/sureTimers';
import { clock } from '@/platform/clock';
import { useStableCallback } from '@/ui/useStableCallback';
import { chartDebugSnapshot } from '@/venue/market';
import { CHART_STUCK_TICK_MS, createStuckWatch, type StuckChart } from './stuckWatch';

/**
 * One for all charts, so a wait outlives the component that began it.
 */
const watch = createStuckWatch({
  now: clock.now,
  report: reportDiag,
  detailsOf: (coin) => ({ ...timerStallSnapshot(), ...chartDebugSnapshot(coin) }),
});

/** Watches a chart for as long as it has nothing to draw. */
export function useChartStuckWatch(chart: StuckChart): void {
  const { coin, label, drawn } = chart;
  // The effect does not depend on loading, failed or retry; they reach the watch through these
  // callbacks.
  const begin = useStableCallback(() => watch.begin(chart));
  const tick = useStableCallback(() => quietly(() => watch.tick(chart)));
  useEffect(() => {
    if (!coin) return;
    // The earlier effect's cleanup has called leave by now, which keeps the wait for drawn to
    // find.
    if (drawn) {
      watch.drawn({ coin, label });
      return;
    }
    begin();
    const timer = sureInterval(tick, CHART_STUCK_TICK_MS);
    return () => {
      clearSure(timer);
      watch.leave({ coin, label });
    };
  }, [coin, label, drawn, begin, tick]);
}
