import { describe, expect, test } from 'vitest';
import type { DexAccount } from '@/venue/account/clearinghouse';
import {
  dexMarginShortfall,
  laneTransferShortfall,
  leverageMarginShortfall,
  planMarginMoves,
  planSweep,
  routedAddMax,
} from './marginPlan';

const lane = (
  dex: string,
  withdrawable: number,
  figures: Partial<DexAccount> = {},
): DexAccount => ({
  dex,
  withdrawable,
  accountValue: withdrawable,
  maintenanceMargin: 0,
  positions: 0,
  ...figures,
});

test.each([
  [100, 50, '52.50'],
  [100, 0, '102.50'],
  [100, 102.5, null],
  [100, -5, '102.50'],
  [0, 0, null],
  [NaN, 0, null],
])('an order that needs %d on a lane with %d lacks %s', (need, withdrawable, shortfall) => {
  expect(dexMarginShortfall(need, withdrawable)).toBe(shortfall);
});

describe('the margin of an order comes', () => {
  const moves = (dex: string, need: number, ...lanes: DexAccount[]) =>
    planMarginMoves(dex, need, lanes).map(({ dex: from, amount, direction }) => [
      from,
      amount,
      direction,
    ]);

  test('from the main lane to a builder dex, as far as it reaches', () => {
    expect(moves('xyz', 100, lane('xyz', 0), lane('', 1000))).toEqual([
      ['xyz', '102.50', 'to_dex'],
    ]);
    expect(moves('xyz', 100, lane('xyz', 0), lane('', 4.35))).toEqual([['xyz', '4.35', 'to_dex']]);
    expect(moves('xyz', 100, lane('xyz', 0), lane('', 0.99), lane('abc', 500))).toEqual([]);
  });

  test('from the richest builder dexes to the main lane', () => {
    const builders = [lane('poor', 0.8), lane('b', 3.999), lane('a', 6.5)];
    const need = 9.5 / 1.02; // 10 with the reserve
    expect(moves('', need, lane('', 0), ...builders)).toEqual([
      ['a', '6.50', 'from_dex'],
      ['b', '3.50', 'from_dex'],
    ]);
    expect(moves('', need, lane('', 3), ...builders)).toEqual([['a', '6.50', 'from_dex']]);
  });
});

test('only what lies idle for sure goes home', () => {
  const idle = { positions: 0, openOrders: 0 };
  const lanes = [
    { dex: 'idle', withdrawable: 4.35, ...idle },
    { dex: 'shown', withdrawable: 50, ...idle },
    { dex: 'dust', withdrawable: 0.999, ...idle },
    { dex: 'busy', withdrawable: 50, ...idle, positions: 1 },
    { dex: 'waiting', withdrawable: 50, ...idle, openOrders: 1 },
    { dex: 'unknown', withdrawable: 50, openOrders: 0 },
    { dex: '', withdrawable: 50, ...idle },
  ];
  expect(planSweep(lanes, { keepDex: 'shown' })).toEqual([
    { dex: 'idle', amount: '4.35', direction: 'from_dex' },
  ]);
});

test.each([
  ['lowering it', { newLeverage: 2 }, { min: '350.00', target: '365.00' }],
  ['raising it', { newLeverage: 20 }, null],
  ['a lane with enough', { newLeverage: 2, crossAccountValue: 500 }, null],
  ['little missing', { newLeverage: 9, crossAccountValue: 111 }, { min: '1.00', target: '6.17' }],
  ['a lane that is not known', { newLeverage: 2, crossMarginUsed: undefined }, null],
])('another leverage: %s', (_, change, move) => {
  const position = { positionValue: 1000, marginUsed: 100 };
  const cross = { crossAccountValue: 150, crossMarginUsed: 100 };
  expect(leverageMarginShortfall({ ...position, ...cross, ...change })).toEqual(move);
});

test.each([
  ['a lane in deficit', 20, lane('xyz', 0, cross(90, 100, 500)), { min: '30.00', target: '31.10' }],
  ['a lane with free margin', 20, lane('xyz', 20), null],
  // 1.1 * 100 is 110.00000000000001.
  ['an empty lane', 1.1, lane('xyz', 0), { min: '1.10', target: '1.63' }],
])('margin for an isolated position: %s', (_, usdc, account, move) => {
  expect(laneTransferShortfall(usdc, account)).toEqual(move);
});

function cross(crossAccountValue: number, crossMarginUsed: number, crossNtlPos: number) {
  return { crossAccountValue, crossMarginUsed, crossNtlPos };
}

test('what may be added to an isolated position leaves the reserve of the move', () => {
  expect(routedAddMax(10, 102.5)).toBe(110);
  expect(routedAddMax(4.35, 0.2)).toBe(4.35);
  expect(routedAddMax(NaN, -3)).toBe(0);
});
