import { expect, test } from 'vitest';
import { closePlan, closingPnl, isTooSmall, NEW_CLOSE, withAmount } from './closeEntries';

const limit = { ...NEW_CLOSE, type: 'limit' } as const;

test.each([
  ['a half', { ...NEW_CLOSE, percent: 50 }, { size: 1.25, isWhole: false, isComplete: true }],
  ['more than there is', withAmount(NEW_CLOSE, '4', 2.5), { size: 2.5, isWhole: true, typed: 4 }],
  ['a comma', withAmount(NEW_CLOSE, '0,5', 2.5), { size: 0.5, isWhole: false, isComplete: true }],
  ['nothing', withAmount(NEW_CLOSE, '0', 2.5), { isAmountUnreadable: true, isComplete: false }],
  ['a sign', withAmount(NEW_CLOSE, '-1', 2.5), { isAmountUnreadable: true, isComplete: false }],
  ['no price yet', limit, { isPriceUnreadable: false, isComplete: false }],
  ['no price', { ...limit, price: '1.2.3' }, { isPriceUnreadable: true, isComplete: false }],
  ['a price', { ...limit, price: '99' }, { limitPx: 99, isComplete: true }],
])('%s of a position of 2.5', (_, entries, plan) => {
  expect(closePlan(entries, 2.5)).toMatchObject(plan);
});

test('only a part can be worth too little', () => {
  const worth = (percent: number, price = '') =>
    isTooSmall(closePlan({ ...NEW_CLOSE, type: price ? 'limit' : 'market', price, percent }, 1), 6);
  expect([worth(100), worth(99), worth(99, '11')]).toEqual([false, true, false]);
  // 1.2 of them at 9 would do, but the market trades whole ones.
  const part = closePlan(withAmount(NEW_CLOSE, '1.2', 5), 5);
  expect([isTooSmall(part, 9, 1), isTooSmall(part, 9, 0)]).toEqual([false, true]);
});

test('the profit of a part moves with the mark, but not that of a limit', () => {
  const short = { side: 'short', size: 2, pnl: 50, mark: 100, entry: 125 } as const;
  const half = closePlan({ ...NEW_CLOSE, percent: 50 }, 2);
  expect(closingPnl(half, NEW_CLOSE, short, 101)).toBe(24);
  expect(closingPnl(half, NEW_CLOSE, { ...short, pnl: NaN }, 101)).toBe(24);
  const atLimit = { ...limit, price: '90' };
  expect(closingPnl(closePlan(atLimit, 2), limit, short, 101)).toBe(70);
});
