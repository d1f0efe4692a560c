import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  CLOSED_HERE_MS,
  isClosedHere,
  markClosedHere,
  reconcileClosedHere,
  resetClosedHere,
} from './closedHere';

const eth = { coin: 'ETH', side: 'long', size: '1.5', entryPrice: '100' } as const;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  resetClosedHere();
  vi.useRealTimers();
});

test.each([
  ['the same one, a rounding apart', { size: '1.5000005', entryPrice: '100.00005' }, true],
  ['one of another size', { size: '1.6' }, false],
  ['one at another entry', { entryPrice: '101' }, false],
  ['one of which little is known', { size: '', entryPrice: undefined }, true],
  ['the other side', { side: 'short' as const }, false],
])('after a close a list hides %s', (_, changes, isHidden) => {
  markClosedHere(eth);
  expect(isClosedHere({ ...eth, ...changes })).toBe(isHidden);
});

test('a mark ends by itself, or as soon as a list is without its position', () => {
  markClosedHere(eth);
  vi.advanceTimersByTime(10_000);
  markClosedHere({ ...eth, coin: 'BTC' });
  vi.advanceTimersByTime(CLOSED_HERE_MS - 10_000);
  expect([isClosedHere(eth), isClosedHere({ ...eth, coin: 'BTC' })]).toEqual([false, true]);
  reconcileClosedHere([eth]);
  expect(isClosedHere({ ...eth, coin: 'BTC' })).toBe(false);
});
