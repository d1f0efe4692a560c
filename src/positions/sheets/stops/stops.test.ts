import { expect, test } from 'vitest';
import type { TriggerOrderRow } from '@/venue/orders/openOrderRows';
import { trimPrice } from '../sheetNumber';
import {
  EMPTY_LEG,
  legOfTrigger,
  legProblem,
  legTerms,
  withOtherUnit,
  withPnl,
  withPrice,
  withTerms,
} from './stopLeg';
import {
  bracketFromTriggers,
  coveredSize,
  isWorthTooLittle,
  planStops,
  planTpslOrder,
  stopBeyondLiquidation,
  stopNearLiquidation,
  tpslAmountPct,
  tpslCloseSize,
} from './stopPlan';
import { stopsWish } from './stopsChange';

const long = {
  side: 'long',
  entry: 100,
  size: 2,
  leverage: 10,
  isIsolated: false,
  marginPutIn: 20,
} as const;
const at = (pct: number) => legTerms(long, tpslCloseSize(long.size, pct), trimPrice);

test('price and profit of a leg follow each other, and the amount what was typed last', () => {
  const byPrice = withPrice(EMPTY_LEG, '110', at(100));
  expect(byPrice.pnl).toBe('20');
  expect(withTerms(byPrice, at(50))).toMatchObject({ px: '110', pnl: '10' });
  const byPnl = withPnl(EMPTY_LEG, '30', at(100));
  expect(byPnl.px).toBe('115');
  expect(withTerms(byPnl, at(50))).toMatchObject({ px: '130', pnl: '30' });
  expect(withOtherUnit(byPrice, at(100))).toMatchObject({ px: '110', pnl: '100', pnlUnit: 'pct' });
});

test('the price of a cheap coin keeps its sixth decimal', () => {
  const cheap = legTerms({ ...long, entry: 0.000812, size: 1_000_000 }, 1_000_000, trimPrice);
  expect(withPnl(EMPTY_LEG, '5', cheap).px).toBe('0.000817');
});

test.each([
  ['tp', 'long', withPrice(EMPTY_LEG, '104', at(100)), 'tpsl.triggerShouldBeHigher'],
  ['sl', 'long', withPrice(EMPTY_LEG, '106', at(100)), 'tpsl.triggerShouldBeLower'],
  ['tp', 'short', withPrice(EMPTY_LEG, '106', at(100)), 'tpsl.triggerShouldBeLower'],
  ['sl', 'short', withPrice(EMPTY_LEG, '106', at(100)), null],
  ['sl', 'long', withPrice(EMPTY_LEG, '1.2.3', at(100)), 'tpsl.invalidPrice'],
  ['sl', 'long', withPnl(EMPTY_LEG, 'ten', at(100)), 'tpsl.invalidPnl'],
  ['sl', 'long', withPnl(EMPTY_LEG, '-300', at(100)), 'tpsl.invalidPrice'],
  ['sl', 'long', EMPTY_LEG, null],
] as const)('a %s of a %s at a mark of 105: %o', (kind, side, leg, problem) => {
  expect(legProblem(kind, leg, side, 105)).toBe(problem);
});

test('what a stop covers', () => {
  const leg = { tpsl: 'tp', triggerPx: '110', limit: false } as const;
  const size = (pct: number, limit = false) =>
    planTpslOrder(tpslCloseSize(2, pct), 2, [{ ...leg, limit }])?.size;
  expect([size(100), size(100, true), size(50), size(33.5)]).toEqual(['0', '2', '1', undefined]);
  const half = planTpslOrder(1.2, 2.4, [{ ...leg, triggerPx: '9' }])!;
  const isRefused = (szDecimals: number, mark = 0) =>
    isWorthTooLittle(half, { size: 2.4, szDecimals, mark });
  // 1.2 of them at 9 would do, but the market trades whole ones.
  expect([isRefused(1), isRefused(0), isRefused(1, 8)]).toEqual([false, true, true]);
  expect([tpslAmountPct(0), tpslAmountPct(100.4), tpslCloseSize(2, 33)]).toEqual([1, 100, 0.66]);
});

test('a stop that is moved covers what it did, and a new one beside it all', () => {
  const covered = (sz?: string) => coveredSize(sz === undefined ? sz : { sz }, 2);
  expect([covered('0.00103'), covered('0'), covered('5'), covered()]).toEqual([0.00103, 2, 2, 2]);
  const leg = { triggerPx: '110', limit: false };
  const plans = planStops(2, [
    { ...leg, tpsl: 'tp', size: 0.6 },
    { ...leg, tpsl: 'sl', size: 2 },
  ]);
  expect(plans).toMatchObject([
    { size: '0', legs: [{ tpsl: 'sl' }] },
    { size: '0.6', legs: [{ tpsl: 'tp' }] },
  ]);
});

test.each([
  ['long', 101, true, false],
  ['long', 103, false, false],
  ['long', 100, true, true],
  ['short', 99, true, false],
  ['short', 101, true, true],
] as const)('a stop of a %s at %d, liquidated at 100', (side, stopPx, isNear, isBeyond) => {
  const prices = { side, stopPx, liquidationPx: 100 };
  expect([stopNearLiquidation(prices), stopBeyondLiquidation(prices)]).toEqual([isNear, isBeyond]);
  expect(stopNearLiquidation({ ...prices, liquidationPx: 0 })).toBe(false);
});

const trigger = (oid: number, orderType: string, triggerPx: string, changes = {}) =>
  ({
    oid,
    orderType,
    triggerPx,
    reduceOnly: true,
    isPositionTpsl: true,
    ...changes,
  }) as TriggerOrderRow;
const takeProfit = trigger(1, 'Take Profit Market', '110.0');
const stopLoss = trigger(2, 'Stop Market', '90.0');

test('a trigger that waits for its order is no stop, and a second one of a kind is one too many', () => {
  const waiting = trigger(3, 'Stop Market', '80', { pendingParentOid: 9 });
  expect(bracketFromTriggers([takeProfit, stopLoss, waiting])).toEqual({
    blocked: false,
    tp: takeProfit,
    sl: stopLoss,
  });
  expect(bracketFromTriggers([stopLoss, trigger(4, 'Stop Limit', '80')]).blocked).toBe(true);
  expect(bracketFromTriggers([trigger(5, 'Trailing', '80')]).blocked).toBe(true);
});

const bracket = { blocked: false, tp: takeProfit, sl: stopLoss };
const armed = { tp: legOfTrigger(takeProfit, at(100)), sl: legOfTrigger(stopLoss, at(100)) };
const wish = (changes: Partial<Parameters<typeof stopsWish>[0]>) => {
  const entries = {
    bracket,
    legs: armed,
    problems: { tp: null, sl: null },
    isAmountChanged: false,
  };
  const { removed, replaced, legs, isBlocked } = stopsWish({ ...entries, ...changes });
  return {
    gone: [...removed, ...replaced].map(({ oid }) => oid),
    armed: legs.map(({ tpsl, triggerPx }) => `${tpsl} ${triggerPx}`),
    isBlocked,
  };
};

test.each([
  ['nothing', {}, [], []],
  ['the stop loss', { legs: { ...armed, sl: withPrice(armed.sl, '95', at(100)) } }, [2], ['sl 95']],
  ['its kind', { legs: { ...armed, sl: { ...armed.sl, limit: true } } }, [2], ['sl 90']],
  ['the amount', { isAmountChanged: true }, [1, 2], ['tp 110', 'sl 90']],
  ['clears the take profit', { legs: { ...armed, tp: EMPTY_LEG } }, [1], []],
])('whoever changes %s touches nothing else', (_, changes, gone, legs) => {
  expect(wish(changes)).toEqual({ gone, armed: legs, isBlocked: false });
});

test('an armed stop that the mark has passed is left alone, and a new one there is refused', () => {
  const problems = { tp: 'tpsl.triggerShouldBeHigher', sl: null } as const;
  expect(wish({ problems, isAmountChanged: true })).toEqual({
    gone: [2],
    armed: ['sl 90'],
    isBlocked: false,
  });
  const moved = { ...armed, tp: withPrice(armed.tp, '111', at(100)) };
  expect(wish({ problems, legs: moved }).isBlocked).toBe(true);
});
