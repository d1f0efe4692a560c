import { expect, test } from 'vitest';
import { spotFeeRates } from './feeRates';
import { fmtEstFee, spotEstFee } from './spotEstFee';

const FEES = { takerRate: 0.0007, makerRate: 0.0004, referralDiscount: 0.04 };
const USDC = { name: 'USDC', index: 0 };
const HYPE = { name: 'HYPE', index: 150 };

test('between two stable tokens a fifth is taken, and a rebate has no discount', () => {
  const own = spotFeeRates(FEES, HYPE, USDC);
  expect([own.taker, own.maker]).toEqual([
    expect.closeTo(0.000672, 9),
    expect.closeTo(0.000384, 9),
  ]);
  expect(spotFeeRates(FEES, { name: 'USDT0', index: 268 }, USDC).taker).toBeCloseTo(0.0001344, 9);
  expect(spotFeeRates(FEES, { name: 'USDT0', index: 7 }, USDC).taker).toBe(own.taker);
  expect(spotFeeRates({ ...FEES, makerRate: -0.00002 }, HYPE, USDC).maker).toBe(-0.00002);
});

test('only a sale pays the fee of the app, and is told nothing before that is known', () => {
  const order = { size: 2, price: 10, rates: { taker: 0.0007, maker: 0.0004 } };
  const buy = { ...order, side: 'buy', isTaker: true, builderTenthsBps: null } as const;
  const sell = { ...order, side: 'sell', isTaker: false, builderTenthsBps: 10 } as const;
  expect(spotEstFee(buy)).toBeCloseTo(0.0014, 9);
  expect(spotEstFee(sell)).toBeCloseTo(0.01, 9);
  expect(spotEstFee({ ...sell, builderTenthsBps: null })).toBeNull();
  expect(spotEstFee({ ...buy, rates: null })).toBeNull();
});

test.each([
  [0.0123456, 8, '0.01235'],
  [1234.56, 8, '1235'],
  [1000, 8, '1000'],
  [0.00000012345, 8, '0.00000012'],
  [2.5, 8, '2.5'],
  [0, 8, '0'],
  [0.0014, 2, '0'],
  [null, 8, '—'],
])('a fee of %s with %i decimals reads %s', (fee, decimals, text) => {
  expect(fmtEstFee(fee, decimals)).toBe(text);
});
