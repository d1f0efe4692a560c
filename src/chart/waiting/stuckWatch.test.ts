/*
 * Runs the stuck watch on a clock that the tests move by hand, so no real time passes. Time goes
 * by in two ways: wait ticks the watch as it goes, like a mounted chart, and skip does not, like a
 * chart that is gone.
 */
import { expect, test, vi } from 'vitest';
import { createStuckWatch } from './stuckWatch';

function watched(changes = {}) {
  let now = 0;
  const report = vi.fn();
  const retry = vi.fn();
  const watch = createStuckWatch({ now: () => now, report, detailsOf: () => ({}) });
  const chart = { coin: 'BTC', label: '1h', drawn: false, loading: false, failed: false, retry };
  const series = { ...chart, ...changes };
  const wait = (ms: number) => {
    // Moves in whole ticks of 2000, so a wait of 3000 would end at 4000.
    for (const end = now + ms; now < end;) {
      now += 2000;
      watch.tick(series);
    }
  };
  return { watch, series, report, retry, wait, skip: (ms: number) => (now += ms) };
}

// The last column is the time of the second read; Infinity stands for none.
test.each([
  ['idle', {}, 'chart_stuck', 12_000],
  ['reading', { loading: true }, 'chart_stuck', 20_000],
  ['failed', { failed: true }, 'chart_failed', Infinity],
])('an undrawn chart that is %s is reported once, and read again once', (_, changes, name, at) => {
  const { watch, series, report, retry, wait } = watched(changes);
  watch.begin(series);
  wait(8000);
  expect(report).not.toHaveBeenCalled();
  wait(2000);
  expect(report).toHaveBeenCalledWith(name, expect.objectContaining({ waitedMs: 10_000 }));
  // The clock is at 10,000 here. This stops one tick short of the retry: no step for 12,000, and
  // 18,000 for 20,000.
  wait(Math.min(at, 30_000) - 12_000);
  expect(retry).not.toHaveBeenCalled();
  wait(30_000);
  expect(report).toHaveBeenCalledTimes(1);
  expect(retry).toHaveBeenCalledTimes(at === Infinity ? 0 : 1);
  watch.drawn(series);
  expect(report).toHaveBeenLastCalledWith(
    'chart_recovered',
    expect.objectContaining({ mounts: 1 }),
  );
});

test('a chart that comes back at once goes on waiting, a later one begins anew', () => {
  const { watch, series, report, wait, skip } = watched();
  watch.begin(series);
  wait(6000);
  watch.leave(series);
  skip(2000);
  watch.begin(series);
  // The first begin was 10,000 ago, which is enough for a report because the gap of 2000 did not
  // restart the wait.
  wait(2000);
  expect(report).toHaveBeenCalledWith('chart_stuck', expect.objectContaining({ mounts: 2 }));
  watch.leave(series);
  // Longer than the grace of 3000, so the next begin starts an unreported wait, and drawn has
  // nothing to report.
  skip(5000);
  watch.begin(series);
  watch.drawn(series);
  expect(report).toHaveBeenCalledTimes(1);
});
