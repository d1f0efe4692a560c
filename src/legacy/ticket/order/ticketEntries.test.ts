import { expect, test } from 'vitest';
import {
  firstEntries,
  intentOf,
  limitProblem,
  notionalOf,
  openingPrice,
  reopened,
  ticketProblems,
  withSide,
  withUnit,
  type TicketEntries,
} from './ticketEntries';

const PAPER = firstEntries(false);
const TERMS = { price: 68_000, leverage: 5 };
const MARKET = { ...TERMS, maxLeverage: 50, isLive: false, entry: 68_000 };

test('a size goes from unit to unit', () => {
  const coins = withUnit(PAPER, 'asset', TERMS);
  expect(coins).toMatchObject({ unit: 'asset', size: '0.007353' });
  expect(withUnit(coins, 'pct', TERMS)).toMatchObject({ unit: 'pct', size: '0.80' });
  expect(withUnit(coins, 'usd', TERMS).size).toBe('500.00');
  // Without a price nobody can tell.
  expect(withUnit(PAPER, 'asset', { ...TERMS, price: 0 })).toMatchObject({ size: '500' });
});

test('another opening keeps how much somebody trades, and nothing that was for one order', () => {
  const left: TicketEntries = {
    ...PAPER,
    size: '80',
    leverage: 9,
    type: 'limit',
    limitPx: '5',
    isReduceOnly: true,
  };
  const next = reopened(left, { side: 'short', isLive: true });
  expect(next).toMatchObject({ size: '80', side: 'short', type: 'market', isReduceOnly: false });
  // The market's own counts, which is at the venue.
  expect(next.leverage).toBeNull();
  expect(reopened(left, { side: 'short', isLive: false }).leverage).toBe(9);
});

test('stops are for one side', () => {
  const long = { ...PAPER, stopLoss: '60000' };
  expect(withSide(long, 'long').stopLoss).toBe('60000');
  expect(withSide(long, 'short').stopLoss).toBe('');
});

test.each([
  ['0,5', 0.5],
  ['61.500,00', NaN],
  ['1e3', NaN],
])('a size of "%s" is worth %s USD', (size, notional) => {
  expect(notionalOf({ ...PAPER, size }, TERMS)).toBe(notional);
});

test('a stop that cannot be read holds the order back', () => {
  const entries = { ...PAPER, hasStops: true, takeProfit: '70000', stopLoss: '61k' };
  expect(ticketProblems(entries, MARKET)).toEqual([
    'Stop loss must sit between entry and the liquidation price.',
  ]);
  expect(ticketProblems({ ...entries, hasStops: false }, MARKET)).toEqual([]);
});

test('a limit needs its price', () => {
  const limit: TicketEntries = { ...PAPER, type: 'limit' };
  expect(limitProblem(limit)).toBe('Enter a limit price.');
  expect(limitProblem({ ...limit, limitPx: '0,5' })).toBeNull();
  expect(limitProblem({ ...PAPER, limitPx: '' })).toBeNull();
});

test.each([
  ['long', '60000', 60_000],
  ['long', '70000', 68_000],
  ['long', '', 68_000],
  ['short', '70000', 70_000],
] as const)('a %s with the limit "%s" opens at %s', (side, limitPx, price) => {
  expect(openingPrice({ ...PAPER, type: 'limit', side, limitPx }, 68_000)).toBe(price);
});

test('coins go out as they were typed, and are worth what their limit says', () => {
  const coins: TicketEntries = {
    ...PAPER,
    unit: 'asset',
    size: '3',
    type: 'limit',
    limitPx: '60000',
  };
  expect(intentOf(coins, TERMS)).toEqual({
    type: 'Limit',
    limitPx: 60_000,
    sizeCoin: 3,
    notionalUsdc: 180_000,
    costUsdc: 36_000,
    reduceOnly: false,
  });
  expect(intentOf(PAPER, TERMS)).toMatchObject({
    type: 'Market',
    notionalUsdc: 500,
    costUsdc: 100,
  });
});
