/*
 * Pins the exact actions that the order, TWAP, margin and lending builders return, and the inputs
 * that they refuse. Most order cases spread a change over one shared buy. Where key order matters,
 * the result is compared as JSON text; the looser matchers elsewhere do not look at the order of
 * keys.
 */
import { describe, expect, test } from 'vitest';
import { buildBorrowLendAction, buildUpdateIsolatedMarginAction } from './accountActions';
import {
  buildBulkReduceAction,
  buildOrderAction,
  buildTriggerOrderAction,
  type OrderArguments,
} from './orderActions';
import { buildTwapCancelAction, buildTwapOrderAction } from './twapActions';

/**
 * It names no time in force, and the orders built from it are then expected to carry Ioc.
 */
const buy: OrderArguments = {
  assetIndex: 4,
  isBuy: true,
  price: '100',
  size: '2',
  reduceOnly: false,
};
/**
 * For a buy at 100 the profit is taken above the price and the stop lies below it. Each limit is
 * one under its trigger, because the closing leg sells.
 */
const tp = { triggerPx: '110', limitPx: '109' };
const sl = { triggerPx: '90', limitPx: '89' };

// Compared as texts: the order of the keys and missing keys are part of the signature.
const written = (action: unknown) => JSON.stringify(action);

test('an order with its bracket', () => {
  const cloid = '0x000102030405060708090a0b0c0d0e0f';
  // The letters of the address are expected in lower case in the action, and the fee arrives
  // unchanged as f.
  const builder = { address: '0xABCDEF0000000000000000000000000000000000', feeTenthsBps: 50 };
  // Both legs close the buy: same asset and size, the side flipped to a sell, and reduce-only.
  // Their p is the limitPx (109 or 89), while the triggerPx stands inside the trigger.
  const bracket = (price: string, triggerPx: string, tpsl: string) => ({
    a: 4,
    b: false,
    p: price,
    s: '2',
    r: true,
    t: { trigger: { isMarket: true, triggerPx, tpsl } },
  });
  expect(written(buildOrderAction({ ...buy, cloid, tpsl: { tp, sl }, builder }))).toBe(
    written({
      type: 'order',
      orders: [
        { a: 4, b: true, p: '100', s: '2', r: false, t: { limit: { tif: 'Ioc' } }, c: cloid },
        bracket('109', '110', 'tp'),
        bracket('89', '90', 'sl'),
      ],
      grouping: 'normalTpsl',
      builder: { b: '0xabcdef0000000000000000000000000000000000', f: 50 },
    }),
  );
});

test('a plain order leaves out whatever it does not have', () => {
  const plain = buildOrderAction({ ...buy, tif: 'Alo', cloid: undefined, builder: undefined });
  expect(written(plain)).toBe(
    '{"type":"order","orders":[{"a":4,"b":true,"p":"100","s":"2","r":false,"t":{"limit":{"tif":"Alo"}}}],"grouping":"na"}',
  );
  // JSON.stringify drops undefined keys, so the text above could not tell a missing builder from
  // one set to undefined. The list of keys can.
  expect(Object.keys(plain)).toEqual(['type', 'orders', 'grouping']);
  // One leg without the other is enough for the bracket's grouping.
  expect(buildOrderAction({ ...buy, tpsl: { sl } })).toMatchObject({ grouping: 'normalTpsl' });
});

test('an armed order can be asked for, and has no time in force', () => {
  const trigger = { isMarket: false, triggerPx: '99', tpsl: 'sl' as const };
  // The client order id is given here, so that the time in force is left as the reason for
  // refusing.
  expect(() => buildOrderAction({ ...buy, trigger, tif: 'Ioc', cloid: '0x1' })).toThrow(
    'A trigger order has no time-in-force',
  );
  expect(() => buildOrderAction({ ...buy, trigger })).toThrow('requires a client order id');
  expect(buildOrderAction({ ...buy, trigger, cloid: '0x1' }).orders).toMatchObject([
    { t: { trigger }, c: '0x1' },
  ]);
});

test('stops and bulk closes only ever reduce', () => {
  // Only the price is split off, since the trigger builder wants it inside a leg. The position
  // still says reduceOnly false, so the r of true expected below has to come from the builders.
  const { price, ...position } = { ...buy, isBuy: false };
  const stops = buildTriggerOrderAction({
    ...position,
    legs: [{ price, isMarket: true, triggerPx: '90', tpsl: 'sl' }],
  });
  expect(written(stops)).toBe(
    '{"type":"order","orders":[{"a":4,"b":false,"p":"100","s":"2","r":true,"t":{"trigger":{"isMarket":true,"triggerPx":"90","tpsl":"sl"}}}],"grouping":"positionTpsl"}',
  );
  expect(written(buildBulkReduceAction([{ ...position, price }]))).toBe(
    '{"type":"order","orders":[{"a":4,"b":false,"p":"100","s":"2","r":true,"t":{"limit":{"tif":"Ioc"}}}],"grouping":"na"}',
  );
});

// The sign is kept, and isBuy stays true for a negative amount as well.
test.each([
  [5000, 5000000000],
  [-2.5, -2500000],
])('%f USDC of margin are %i millionths', (amountUsd, ntli) => {
  expect(buildUpdateIsolatedMarginAction({ assetIndex: 3, amountUsd })).toEqual({
    type: 'updateIsolatedMargin',
    asset: 3,
    isBuy: true,
    ntli,
  });
});

describe('refused before anything is signed', () => {
  // Each of these helpers returns a function, so nothing throws while the table is being put
  // together; the builder first runs inside the assertion.
  const margin = (amountUsd: number) => () =>
    buildUpdateIsolatedMarginAction({ assetIndex: 3, amountUsd });
  const lend = (operation: 'supply' | 'withdraw', amount: string | null) => () =>
    buildBorrowLendAction({ operation, token: 0, amount });
  // The shared order also brings a price, which the TWAP builder does not pick up.
  const twap = (minutes: number) => () => buildTwapOrderAction({ ...buy, minutes });

  const order = (change: Partial<OrderArguments>) => () => buildOrderAction({ ...buy, ...change });

  // The last column is only a part of the message, as toThrow looks for a substring. Margin of
  // 0.0000004 USDC is 0.4 of a millionth, less than the smallest unit, so it is expected to be
  // refused like zero.
  test.each<[string, () => unknown, string]>([
    ['an order of no size', order({ size: 'NaN' }), "can't be read (NaN)"],
    ['a size with an exponent', order({ size: '1e-7' }), "can't be read (1e-7)"],
    ['a price that is hashed as another text', order({ price: '1.50' }), "can't be read (1.50)"],
    ['a stop at no price', order({ tpsl: { sl: { ...sl, triggerPx: '' } } }), "can't be read ()"],
    ['margin of almost nothing', margin(0.0000004), 'must be a non-zero number'],
    ['margin that is no number', margin(NaN), 'must be a non-zero number'],
    ['lending 0', lend('supply', '0'), 'must be a positive decimal'],
    ['lending with an exponent', lend('supply', '1e3'), 'must be a positive decimal'],
    ['lending without an amount', lend('supply', null), 'Only a withdraw may omit its amount'],
    ['borrowing', lend('borrow' as 'supply', '1'), 'Unsupported lending operation'],
    ['a TWAP of 4 minutes', twap(4), 'at least 5'],
    ['a TWAP of 5.5 minutes', twap(5.5), 'at least 5'],
    [
      'cancelling a TWAP without its id',
      () => buildTwapCancelAction({ assetIndex: 0, twapId: NaN }),
      "the venue's own twapId",
    ],
  ])('%s', (_, build, message) => {
    expect(build).toThrow(message);
  });

  // The accepted side of the same limits. A null amount is kept as null on a withdraw, and t is
  // false because randomize was left out.
  test('but everything may be withdrawn, and 5 minutes are enough', () => {
    expect(lend('withdraw', null)()).toMatchObject({ amount: null });
    expect(twap(5)()).toMatchObject({ twap: { m: 5, t: false } });
  });
});
