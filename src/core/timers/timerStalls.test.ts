/*
 * Feeds rescue times straight into a stall watch, with no clock or timers: each rescue counts two
 * timers, and the number pending is fixed at 7.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { createStallWatch } from './timerStalls';

const reporter = vi.fn();
let watch: ReturnType<typeof createStallWatch>;

beforeEach(() => {
  reporter.mockReset();
  watch = createStallWatch(() => 7);
  watch.setReporter(reporter);
});

const rescueAt = (...times: number[]) => times.forEach((now) => watch.noteRescue(now, 2));

test('the first stall is reported when it is noticed and when it ends', () => {
  // Three passes are enough, but they span only 2000 ms; the rescue at 3000 reaches the length of
  // a stall.
  rescueAt(0, 1000, 2000);
  expect(reporter).not.toHaveBeenCalled();
  rescueAt(3000);
  expect(reporter).toHaveBeenLastCalledWith({
    stalledMs: 3000,
    rescued: 8,
    passes: 4,
    pending: 7,
    stalls: 1,
    ended: false,
  });
  rescueAt(4000);
  expect(watch.snapshot()).toEqual({ timerStalls: 1, timerWorstMs: 0, timerStalledNowMs: 4000 });
  watch.closeEpisode();
  expect(reporter).toHaveBeenLastCalledWith(expect.objectContaining({ ended: true, passes: 5 }));
  expect(watch.snapshot()).toEqual({ timerStalls: 1, timerWorstMs: 4000, timerStalledNowMs: 0 });
});

test('a later stall is reported only at its end, when it lasted twice as long', () => {
  const stall = (start: number, length: number) => {
    for (let now = start; now <= start + length; now += 1000) rescueAt(now);
    watch.closeEpisode();
  };
  stall(0, 4000);
  reporter.mockClear();
  // The first stall was reported with 4000 ms, so 7000 falls short of the 8000 now needed. It
  // still counts, which makes the next one the third.
  stall(100_000, 7000);
  expect(reporter).not.toHaveBeenCalled();
  stall(200_000, 8000);
  expect(reporter).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ stalledMs: 8000, stalls: 3, ended: true }),
  );
});

test('a long gap, or the app going away, ends an episode; out of sight nothing counts', () => {
  // The gap of 6001 ms splits these into two episodes of 1000 and 999 ms.
  rescueAt(0, 1000, 7001, 8000);
  watch.setAppActive(false);
  // In sight, these four would make a stall of 3000 ms.
  rescueAt(9000, 10_000, 11_000, 12_000);
  watch.setAppActive(true);
  rescueAt(12_500, 13_000);
  expect(watch.snapshot().timerStalls).toBe(0);
});
