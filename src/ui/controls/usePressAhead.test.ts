import { expect, test, vi } from 'vitest';
import { createPressAhead } from './usePressAhead';

test.each([
  ['is held', 100, 1],
  ['becomes a scroll', 99, 0],
])('a touch that %s for %d ms begins %d times', (_, ms, times) => {
  vi.useFakeTimers();
  const begin = vi.fn();
  const touch = createPressAhead(begin);
  touch.onPressIn();
  vi.advanceTimersByTime(ms);
  touch.onTouchEnd();
  vi.advanceTimersByTime(1000);
  expect(begin).toHaveBeenCalledTimes(times);
});
