import { describe, expect, test } from 'vitest';
import {
  clampStopLoss,
  defaultStopLoss,
  estimateLiqPrice,
  estimateWithinBand,
  liqDistanceFrac,
  riskReward,
  stopLossFromOffset,
  submissionPair,
  takeProfitFromR,
  validateTicket,
} from './ticketMaths';

test.each([
  [100, 10, 'long', 90],
  [100, 10, 'short', 110],
  [100, 1, 'long', 0],
  [0, 10, 'long', NaN],
  [100, 0.5, 'long', NaN],
] as const)('from %s at %sx a %s is liquidated at %s', (entry, leverage, side, price) => {
  expect(estimateLiqPrice(entry, leverage, side)).toBe(price);
});

test.each([
  [97_000, 40, 'long', 40, 95_772.15],
  [3400, 25, 'short', 25, 3466.67],
] as const)(
  'from %s at %sx a %s in a market with up to %sx is liquidated at %s, as the venue says',
  (entry, leverage, side, maxLeverage, price) => {
    expect(estimateLiqPrice(entry, leverage, side, maxLeverage)).toBeCloseTo(price, 2);
  },
);

test('the distance to the liquidation is a share of the entry price', () => {
  expect(liqDistanceFrac(100, 90)).toBeCloseTo(0.1);
  expect(liqDistanceFrac(0, 90)).toBeNaN();
  expect(liqDistanceFrac(100, NaN)).toBeNaN();
});

test.each([
  [90, 100, true],
  [80, 100, false],
  [90, 0, false],
  [NaN, 100, false],
])('an estimate of %s beside a quote of %s holds: %s', (estimate, quoted, holds) => {
  expect(estimateWithinBand(estimate, quoted)).toBe(holds);
});

test.each([
  [50, 90, 'long', 90.1],
  [99.95, 90, 'long', 99.9],
  [95, 90, 'long', 95],
  [120, 110, 'short', 109.9],
  [100.05, 110, 'short', 100.1],
] as const)('a stop at %s, with a liquidation at %s, moves for a %s to %s', (...row) => {
  const [stop, liquidation, side, moved] = row;
  expect(clampStopLoss(stop, 100, liquidation, side)).toBeCloseTo(moved);
});

test('the first stop lies halfway to the liquidation', () => {
  expect(defaultStopLoss(100, 10, 'long')).toBeCloseTo(95);
  expect(defaultStopLoss(100, 10, 'short')).toBeCloseTo(105);
  expect(defaultStopLoss(100, 1, 'long')).toBeCloseTo(50);
});

test.each([
  [2, 'long', 98],
  [2, 'short', 102],
  [20, 'long', 90.1],
  [20, 'short', 109.9],
] as const)('a stop %s percent away from a %s at 100 is %s', (offset, side, stop) => {
  expect(stopLossFromOffset(100, offset, 10, side)).toBeCloseTo(stop);
});

test('a take profit is worth a multiple of the risk', () => {
  expect(takeProfitFromR(100, 95, 'long')).toBe(110);
  expect(takeProfitFromR(100, 105, 'short', 3)).toBe(85);
  expect(riskReward(100, 95, 110)).toBe(2);
  expect(riskReward(100, 100, 110)).toBeNaN();
});

test.each([
  [500, 5, '100.00', '5'],
  [500, 3, '166.67', '3'],
  [500, 0, '0.00', '0'],
])('%s USD at %sx ask for %s of collateral', (notional, leverage, collateral, text) => {
  expect(submissionPair(notional, leverage)).toEqual({ collateral, leverage: text });
});

describe('what keeps a ticket back', () => {
  const LONG = {
    notionalUsd: 500,
    leverage: 10,
    maxLeverage: 50,
    side: 'long',
    entry: 100,
  } as const;
  const SHORT = { ...LONG, side: 'short' } as const;
  const STOP = 'Stop loss must sit between entry and the liquidation price.';
  const PROFIT = 'Take profit must be on the profit side of entry.';
  const SHARE = 'Size must be between 0% and 100% of equity.';

  test.each([
    ['nothing', LONG, []],
    [
      'no size and no leverage',
      { ...LONG, notionalUsd: 0, leverage: 0.5 },
      ['Enter a size above zero.', 'Leverage starts at 1x.'],
    ],
    ['a size that is no number', { ...LONG, notionalUsd: NaN }, ['Enter a size above zero.']],
    ['too much', { ...LONG, leverage: 60 }, ['Max leverage for this market is 50x.']],
    ['no limit', { ...LONG, leverage: 60, maxLeverage: 0 }, []],
    ['all of it', { ...LONG, pctEquity: 100 }, []],
    ['more than all', { ...LONG, pctEquity: 101 }, [SHARE]],
    ['none of it', { ...LONG, pctEquity: 0 }, [SHARE]],
    ['a stop between', { ...LONG, stopLoss: 95 }, []],
    ['a stop at the liquidation', { ...LONG, stopLoss: 90 }, [STOP]],
    ['a stop at entry', { ...LONG, stopLoss: 100 }, [STOP]],
    ["a short's stop between", { ...SHORT, stopLoss: 105 }, []],
    ["a short's stop below entry", { ...SHORT, stopLoss: 95 }, [STOP]],
    ['a stop while no price is known', { ...LONG, entry: 0, stopLoss: 500 }, []],
    ['a profit at entry', { ...LONG, takeProfit: 100 }, [PROFIT]],
    ["a short's profit at entry", { ...SHORT, takeProfit: 100 }, [PROFIT]],
    ["a short's profit", { ...SHORT, takeProfit: 90 }, []],
  ])('%s', (_case, ticket, problems) => {
    expect(validateTicket(ticket)).toEqual(problems);
  });
});
