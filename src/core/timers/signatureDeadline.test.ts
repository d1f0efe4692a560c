/*
 * Checks that `withSignatureDeadline` gives up a silent wallet, passes a wallet's own failure on,
 * and leaves no timer behind after one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { isSignatureTimeout, withSignatureDeadline } from './signatureDeadline';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a wallet that stays silent is given up, and its late signature dropped', async () => {
  let answer!: (signature: string) => void;
  const sign = withSignatureDeadline(
    (document: string) => new Promise<string>((resolve) => (answer = () => resolve(document))),
    90_000,
  );
  const outcome = sign('a document').catch((error: unknown) => error);
  await vi.advanceTimersByTimeAsync(89_999);
  expect(vi.getTimerCount()).toBe(1);
  await vi.advanceTimersByTimeAsync(1);
  // The race was lost at 90,000 ms, so this resolves a promise whose value no longer reaches the
  // caller.
  answer('late');
  expect(isSignatureTimeout(await outcome)).toBe(true);
});

// A throw at once comes before the timer is set, and the async wrapper turns it into a rejection;
// a later one has to clear a running timer.
test.each([
  [
    'at once',
    () => {
      throw new Error('no wallet');
    },
  ],
  [
    'later',
    async () => {
      throw new Error('no wallet');
    },
  ],
])('a failure of the wallet (%s) passes through and leaves no timer', async (_, sign) => {
  await expect(withSignatureDeadline(sign)()).rejects.toThrow('no wallet');
  expect(vi.getTimerCount()).toBe(0);
});
