/*
 * Checks `inTimeInFront` with a fake app state: the mock keeps the listener it is given in
 * `setInFront`, and the test calls that to send the user away and back.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { inTimeInFront } from './inTimeInFront';

let setInFront: (isInFront: boolean) => void;

vi.mock('@/platform/appState', () => ({
  appState: {
    isActive: () => true,
    subscribe: (listener: typeof setInFront) => {
      setInFront = listener;
      return () => {};
    },
  },
}));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test('the time that a user spends elsewhere does not count', async () => {
  const late = vi.fn(() => new Error('late'));
  const outcome = inTimeInFront(new Promise(() => {}), 10_000, late).catch(String);
  await vi.advanceTimersByTimeAsync(9000);
  setInFront(false);
  await vi.advanceTimersByTimeAsync(60_000);
  setInFront(true);
  // In front for 18,000 ms in all, but only 9000 since the return, which started the full 10,000
  // anew.
  await vi.advanceTimersByTimeAsync(9000);
  expect(late).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1000);
  expect(await outcome).toBe('Error: late');
});
