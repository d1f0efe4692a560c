/*
 * Checks the registry of sure timers, and its installation behind the global functions, on a fake
 * clock that starts at 0, so a timer's due time equals its delay. A stall is played by moving the
 * time without firing anything; a pump then has to find what is late.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  clearSure,
  GLOBAL_TIMER_ID_BASE,
  installGlobalSureTimers,
  pumpTimers,
  resetSureTimersForTest,
  sureInterval,
  sureTimeout,
  uninstallGlobalSureTimersForTest,
} from './sureTimers';

beforeEach(() => void vi.useFakeTimers({ now: 0 }));
afterEach(() => {
  // Has to come before the real timers return: uninstalling puts back the functions saved at
  // installation, which are the fake ones.
  uninstallGlobalSureTimersForTest();
  resetSureTimersForTest();
  vi.useRealTimers();
});

/** The clock goes on while the platform fires no timer. */
const stallUntil = (now: number) => vi.setSystemTime(now);

test('a timer that the platform forgot runs at the first pump that finds it 250 ms late, once', () => {
  const fn = vi.fn();
  sureTimeout(fn, 1000);
  // Due at 1000: a pump at 1200 looks back to 950 and finds nothing, one at 1250 looks back to
  // exactly 1000.
  stallUntil(1200);
  pumpTimers();
  expect(fn).not.toHaveBeenCalled();
  stallUntil(1250);
  pumpTimers();
  pumpTimers();
  vi.runAllTimers();
  expect(fn).toHaveBeenCalledTimes(1);
});

test.each([-5, NaN, Infinity, '9' as unknown as number])(
  'a delay of %s counts as none',
  (delay) => {
    const fn = vi.fn();
    sureTimeout(fn, delay);
    vi.advanceTimersByTime(1);
    expect(fn).toHaveBeenCalled();
  },
);

test('a rescued interval is next due one period from then, not from its old time', () => {
  const fn = vi.fn();
  sureInterval(fn, 1000);
  stallUntil(5300);
  pumpTimers();
  // Five periods were missed, but one pump runs the interval once and sets it due at 6300.
  expect(fn).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(999);
  expect(fn).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(1);
  expect(fn).toHaveBeenCalledTimes(2);
});

test('in one pump a cleared timer is skipped, and an error comes out after the others have run', () => {
  const ran: string[] = [];
  sureTimeout(() => {
    clearSure(cleared);
    throw new Error('from a timer');
  }, 10);
  const cleared = sureTimeout(() => ran.push('cleared'), 10);
  sureTimeout(() => ran.push('last'), 10);
  stallUntil(1000);
  // The error is thrown again from a platform timer of its own, so it only appears when the timers
  // run below.
  expect(pumpTimers).not.toThrow();
  expect(ran).toEqual(['last']);
  expect(() => vi.runAllTimers()).toThrow('from a timer');
});

test('an interval that clears itself ends, and one that throws goes on', () => {
  let runs = 0;
  const once = sureInterval(() => {
    runs += 1;
    clearSure(once);
  }, 100);
  let throws = 0;
  sureInterval(() => {
    throws += 1;
    throw new Error('each time');
  }, 100);
  for (let i = 0; i < 3; i++) expect(() => vi.advanceTimersByTime(100)).toThrow('each time');
  expect([runs, throws]).toEqual([1, 3]);
});

test('once installed, the global functions are sure timers, and clear the older ones too', () => {
  const fn = vi.fn();
  const older = setTimeout(fn, 100);
  expect(installGlobalSureTimers()).toBe(true);
  const installed = globalThis.setTimeout;
  expect(installGlobalSureTimers()).toBe(false);
  expect(globalThis.setTimeout).toBe(installed);

  clearTimeout(older);
  const interval = setInterval(fn, 100);
  expect(Number(interval)).toBeGreaterThan(GLOBAL_TIMER_ID_BASE);
  // Either clear function ends either kind of timer, since both look the id up in one registry.
  clearTimeout(interval);
  setTimeout(fn, 100, 'one', 2);
  stallUntil(1000);
  pumpTimers();
  // A single call shows that neither the older timer nor the interval ever ran.
  expect(fn.mock.calls).toEqual([['one', 2]]);
});

test('a browser keeps its own animation frames', () => {
  const frame = vi.fn();
  vi.stubGlobal('requestAnimationFrame', frame);
  vi.stubGlobal('cancelAnimationFrame', vi.fn());
  vi.stubGlobal('document', {});
  installGlobalSureTimers();
  expect(globalThis.requestAnimationFrame).toBe(frame);
  uninstallGlobalSureTimersForTest();
  vi.stubGlobal('document', undefined);
  installGlobalSureTimers();
  expect(globalThis.requestAnimationFrame).not.toBe(frame);
  // Before the stubs go: the uninstall in `afterEach` would otherwise put the stubbed frame
  // functions back on the global object.
  uninstallGlobalSureTimersForTest();
  vi.unstubAllGlobals();
});
