import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { wrapGlobalHandler } from './globalErrorHandler';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const posting = (ms: number) => () => new Promise<void>((resolve) => setTimeout(resolve, ms));

test.each([
  ['a fatal error waits for its report', true, posting(200), 200],
  ['but no longer than 1500 ms', true, posting(3000), 1500],
  ['nor for a report that was not sent', true, () => undefined, 0],
  ['another error does not wait', false, posting(200), 0],
])('%s', async (_, isFatal, report, passedOnAfter) => {
  const previous = vi.fn();
  const error = new Error('uncaught');
  wrapGlobalHandler(previous, report)(error, isFatal);
  if (passedOnAfter > 0) {
    await vi.advanceTimersByTimeAsync(passedOnAfter - 1);
    expect(previous).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(2);
  }
  expect(previous).toHaveBeenCalledExactlyOnceWith(error, isFatal);
  await vi.runAllTimersAsync();
  expect(previous).toHaveBeenCalledTimes(1);
});
