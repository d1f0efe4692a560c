import { expect, test } from 'vitest';
import { assetRowAtPrice, spotRowAtLive } from './dayChange';

const row = { price: 100, change24hPct: 25, prevDayPx: 80 };

test('a live price moves the change with it', () => {
  expect(assetRowAtPrice(row, 90)).toEqual({ price: 90, change24hPct: 12.5, prevDayPx: 80 });
  const fresh = { price: 100, change24hPct: 3 };
  expect(assetRowAtPrice(fresh, 90)).toEqual({ price: 90, change24hPct: 3 });
});

test.each([undefined, 0, -1, NaN, 100])(
  'at the price %s the row stays the same object',
  (price) => {
    expect(assetRowAtPrice(row, price)).toBe(row);
  },
);

test('a pair is priced by its mid and changed by its mark', () => {
  expect(spotRowAtLive(row, 101, 88)).toEqual({ price: 101, change24hPct: 10, prevDayPx: 80 });
  expect(spotRowAtLive(row, 100, undefined)).toBe(row);
  expect(spotRowAtLive({ ...row, prevDayPx: 0 }, undefined, 88).change24hPct).toBeNull();
});
