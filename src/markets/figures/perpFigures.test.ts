import type { ServerMarketRow } from '@contract/backend';
import { expect, test } from 'vitest';
import type { AssetCtx } from '@/venue/prices/assetCtx';
import { perpFigures } from './perpFigures';

const ctx: AssetCtx = {
  at: 1,
  markPx: 110,
  midPx: 111,
  oraclePx: 109,
  prevDayPx: 100,
  funding: 0.00001,
  dayNtlVlm: 5000,
  openInterest: 3,
};
const row: ServerMarketRow = {
  symbol: 'ETH',
  name: 'Ethereum',
  szDecimals: 4,
  price: '90',
  markPrice: '91',
  indexPrice: '92',
  change24hPct: '-2',
  fundingRate: '0.0002',
  volume24h: '700',
  openInterest: '800',
};
const trade = { price: 112, size: 1, side: 'buy', time: 1 } as const;

test('the venue is believed first, and the backend stands in for it', () => {
  expect(perpFigures(ctx, row, trade)).toMatchObject({ last: 112, mark: 110, index: 109 });
  expect(perpFigures(ctx, undefined, undefined)).toMatchObject({
    last: 111,
    change: 10,
    volume: 5000,
    openInterest: 330,
  });
  expect(perpFigures(null, row, undefined)).toMatchObject({
    last: 90,
    mark: 91,
    index: 92,
    change: -2,
    volume: 700,
    funding: 0.0002,
    openInterest: 800,
    decimals: 2,
  });
});

test('what nobody knows is no 0', () => {
  const empty = { ...row, fundingRate: '', volume24h: '', openInterest: '', change24hPct: '' };
  const { last, ...none } = perpFigures(null, { ...empty, price: '' }, undefined);
  expect(last).toBe(0);
  expect([none.funding, none.volume, none.openInterest, none.change]).toEqual(
    Array(4).fill(undefined),
  );
  expect(none.lacksFunding).toBe(false);
  expect(perpFigures({ ...ctx, funding: undefined }, empty, undefined).lacksFunding).toBe(true);
});
