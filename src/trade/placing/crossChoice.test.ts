/*
 * Checks when a limit order has to be confirmed because it would execute at once. Each row changes
 * a buy at 101 against a bid of 100 and an offer of 101, so the base case just touches the offer.
 */
import { expect, test } from 'vitest';
import type { OrderSide } from '../ticket/intent';
import { quickLimitCrosses, type BestPrices, type LimitTerms } from './crossChoice';

// A price of 0 means an empty side, which nothing can cross.
test.each<[string, OrderSide, Partial<LimitTerms>, Partial<BestPrices>, boolean]>([
  ['a buy at the offer', 'long', {}, {}, true],
  ['a buy under it', 'long', { limitPx: 100.9 }, {}, false],
  ['a buy while nobody sells', 'long', {}, { ask: 0 }, false],
  ['a sale at the bid', 'short', { limitPx: 100 }, {}, true],
  ['a sale while nobody buys', 'short', { limitPx: 100 }, { bid: 0 }, false],
  ['one that reduces', 'long', { reduceOnly: true }, {}, false],
  ['one that is to execute now', 'long', { ioc: true }, {}, false],
  ['a market order', 'long', { type: 'Market' }, {}, false],
])('%s is asked about first, or not', (_, side, terms, book, expected) => {
  const order = { type: 'Limit', limitPx: 101, reduceOnly: false, ...terms } as const;
  expect(quickLimitCrosses(side, order, { bid: 100, ask: 101, ...book })).toBe(expected);
});
