import { expect, test } from 'vitest';
import type { SpotMarket } from '@/spot/pairs/spotMarkets';
import type { AccountSnapshot } from '@/venue/account/accountSnapshot';
import type { SpotBalance } from '@/venue/account/balances/spotBalances';
import type { VenuePositionMeta } from '@/venue/account/positions';
import { accountSpot } from './accountSpot';
import { forgetHeroTotals, heroTotal } from './heroTotal';
import { liveAccount } from './liveAccount';

const position = (coin: string, szi: number, mark: number, unrealizedPnl?: number) =>
  ({ coin, szi, positionValue: Math.abs(szi) * mark, unrealizedPnl }) as VenuePositionMeta;

test('a mark moves equity and profit alike, for a long and for a short', () => {
  const positions = [position('BTC', 2, 100, 10), position('ETH', -3, 50, -1)];
  const live = liveAccount({ equity: 1000, positions }, new Map([['BTC', 101], ['ETH', 49]])); // prettier-ignore
  expect(live).toMatchObject({ equity: 1005, unrealized: 14, walletBalance: 991 });
  const unknown = liveAccount(
    { equity: 1000, positions: [...positions, position('SOL', 1, 9)] },
    new Map([['BTC', 101]]),
  );
  expect(unknown).toMatchObject({ equity: 1002, unrealized: null, walletBalance: null });
});

const balance = (token: number, total: number) =>
  ({ token, total, hold: 0, entryNtl: 0, coin: `T${token}` }) as SpotBalance;
const market = { index: 107, baseToken: 150, markPx: 20 } as SpotMarket;
const priced = { data: [market], isError: false, refused: false };
const spotOf = (rows: SpotBalance[], markets: Parameters<typeof accountSpot>[1] = priced) =>
  accountSpot({ model: 'standard', spotRows: rows }, markets, (token) => token !== 999);

test.each([
  ['only USDC, no prices needed', [balance(0, 5)], { ...priced, data: undefined }, 0, false],
  ['a coin', [balance(0, 5), balance(150, 2)], priced, 40, false],
  ['one that nobody trades for USDC', [balance(999, 2)], priced, 0, false],
  ['one that is traded, without a price', [balance(150, 2), balance(7, 1)], priced, null, true],
  ['a price of 0', [balance(150, 2)], { ...priced, data: [{ ...market, markPx: 0 }] }, null, true],
  ['prices on their way', [balance(150, 2)], { ...priced, data: undefined }, null, false],
  ['a list that was refused', [balance(150, 2)], { ...priced, refused: true }, null, true],
])('what the coins are worth: %s', (_, rows, markets, coinsValue, failed) => {
  expect(spotOf(rows, markets)).toMatchObject({ coinsValue, failed });
});

test('there is never a total without a coin, or without what is lent: the last one stays, and looks old', () => {
  const snapshot = { wallet: '0xa', model: 'standard' } as AccountSnapshot;
  const live = { snapshot, held: false, equity: 1000 };
  const whole = spotOf([balance(0, 5), balance(150, 2)]);
  const unpriced = spotOf([balance(0, 5), balance(7, 2)]);
  expect(heroTotal(live, unpriced, 0)).toEqual({ total: null, held: false });
  expect(heroTotal(live, whole, 0)).toEqual({ total: 1045, held: false });
  expect(heroTotal(live, unpriced, 0)).toEqual({ total: 1045, held: true });
  expect(heroTotal(live, whole, null)).toEqual({ total: 1045, held: true });
  expect(heroTotal(live, whole, 100)).toEqual({ total: 1145, held: false });
  forgetHeroTotals();
  expect(heroTotal(live, unpriced, 0)).toEqual({ total: null, held: false });

  const unified = { ...live, snapshot: { ...snapshot, model: 'unified' as const } };
  expect(heroTotal(unified, whole, 0).total).toBe(1040); // USDC is in the equity
});
