import { describe, expect, test } from 'vitest';
import type { SizingUnit } from '../intent';
import {
  amountFromCoins,
  coinsFromAmount,
  computeSliderBasis,
  costFromAmount,
  ctaMax,
  floorToStep,
  notionalFromAmount,
  reduceOnlyCoins,
  reduciblePositionFromVenue,
} from './sizing';

// One order in three units: 2 coins at 100 USDC and 10x leverage.
test.each<[SizingUnit, number]>([
  ['usdc', 200],
  ['coin', 2],
  ['margin', 20],
])('an amount of %s %d is the same order', (unit, amount) => {
  expect(notionalFromAmount(unit, amount, 100, 10)).toBe(200);
  expect(costFromAmount(unit, amount, 100, 10)).toBe(20);
  expect(coinsFromAmount(unit, amount, 100, 10)).toBe(2);
  expect(amountFromCoins(unit, 2, 100, 10)).toBe(amount);
});

test.each<[number, number, number]>([
  [-1, 100, 10],
  [NaN, 100, 10],
])('an amount of %d is none', (amount, price, leverage) => {
  for (const unit of ['usdc', 'coin', 'margin'] as const) {
    expect(notionalFromAmount(unit, amount, price, leverage)).toBe(0);
    expect(coinsFromAmount(unit, amount, price, leverage)).toBe(0);
  }
});

test('without a price or a leverage nothing is infinite', () => {
  expect(coinsFromAmount('usdc', 100, 0, 10)).toBe(0);
  expect(costFromAmount('margin', 20, 100, 0)).toBe(0);
  expect(amountFromCoins('margin', 2, 100, 0)).toBe(0);
});

describe('the whole of the slider', () => {
  const opening = { reduceOnly: false, avbl: 100, leverage: 5, px: 250, position: null };

  test.each<[SizingUnit, number]>([
    ['usdc', 500],
    ['coin', 2],
    ['margin', 100],
  ])('in %s is what can be bought', (unit, basis) => {
    expect(computeSliderBasis({ ...opening, unit })).toBe(basis);
  });

  test('of a reduce-only order is the position, on the side that reduces it', () => {
    const position = { size: 1.5, side: 'long' } as const;
    const reducing = { ...opening, reduceOnly: true, unit: 'coin' as const };
    expect(computeSliderBasis({ ...reducing, position })).toBe(1.5);
    expect(computeSliderBasis(reducing)).toBe(0);
    expect(ctaMax(1.5, true, position, 'short')).toBe(1.5);
    expect(ctaMax(1.5, true, position, 'long')).toBe(0);
    expect(ctaMax(1.5, true, null, 'short')).toBe(0);
  });
});

test.each([
  ['half of it', { sliderPct: 50, amount: 0 }, 0.75],
  ['all of it', { sliderPct: 100, amount: 0 }, 1.5],
  ['a typed value, in whole steps', { sliderPct: 0, amount: 33.3 }, 0.33],
  ['no more than there is', { sliderPct: 0, amount: 1000 }, 1.5],
  ['nothing', { sliderPct: 0, amount: 0 }, 0],
])('a reduce-only order closes %s', (_, amount, coins) => {
  const position = { size: 1.5, side: 'long' } as const;
  const ticket = { position, unit: 'usdc', px: 100, leverage: 5, szDecimals: 2 } as const;
  expect(reduceOnlyCoins({ ...ticket, ...amount })).toBe(coins);
});

test.each([
  [-0.4, { size: 0.4, side: 'short' }],
  [2, { size: 2, side: 'long' }],
  [0, null],
  [undefined, null],
])('a venue size of %s is %o', (size, position) => {
  expect(reduciblePositionFromVenue(size, null)).toEqual(position);
});

test.each([
  [0.29, 2, 0.29],
  [81234.57, 2, 81234.57],
  [1.23456, 3, 1.234],
  [5.5, undefined, 5.5],
])('%d in steps of %s decimals is %d', (value, decimals, floored) => {
  expect(floorToStep(value, decimals)).toBe(floored);
});
