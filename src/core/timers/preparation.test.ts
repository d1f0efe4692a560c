/*
 * Checks both sides of `enterSigning` on a fake clock: called after the deadline it throws, called
 * before it ends the deadline.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { PreparationTimeoutError } from './deadlines';
import { withPreparationDeadline } from './preparation';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

test('a preparation that comes too late never signs', async () => {
  const sign = vi.fn();
  const prepared = vi.fn();
  const outcome = withPreparationDeadline(20_000, async ({ signal, enterSigning }) => {
    await wait(25_000);
    prepared(signal.aborted);
    enterSigning();
    sign();
  });
  // The rejection comes while the clock is being advanced, before `expect` attaches its own
  // handler; without this one it would count as unhandled.
  outcome.catch(() => {});
  await vi.advanceTimersByTimeAsync(20_000);
  await expect(outcome).rejects.toThrow(PreparationTimeoutError);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(prepared).toHaveBeenCalledWith(true);
  expect(sign).not.toHaveBeenCalled();
});

test('once signing has begun, no deadline applies', async () => {
  const outcome = withPreparationDeadline(20_000, async ({ enterSigning }) => {
    // One millisecond before the deadline; the work then ends at 79,999 ms, far past the 20,000
    // that no longer apply.
    await wait(19_999);
    enterSigning();
    await wait(60_000);
    return 'signed';
  });
  await vi.advanceTimersByTimeAsync(80_000);
  expect(await outcome).toBe('signed');
});
