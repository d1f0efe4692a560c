import { expect, test } from 'vitest';
import type { SpotHolding } from '@/spot/holdings/spotHoldings';
import type { VenuePositionMeta } from '@/venue/account/positions';
import { keptCoinsWorth, keptPositionsWorth } from './keptHoldings';
import { todayLive } from './todayLive';

const position = (coin: string, szi: number, mark: number) =>
  ({ coin, szi, positionValue: Math.abs(szi) * mark }) as VenuePositionMeta;

test('today counts what prices have moved, and neither a deposit nor a new position', () => {
  const atRead = [
    { coin: 'BTC', szi: 2, value: 200 },
    { coin: 'ETH', szi: -1, value: -50 },
    { coin: 'SOL', szi: 1, value: NaN },
  ];
  const now = [position('BTC', 2, 100), position('ETH', -3, 50), position('SOL', 1, 9)];
  const worth = keptPositionsWorth(atRead, now, new Map([['BTC', 103], ['ETH', 90]])); // prettier-ignore
  expect(worth).toEqual({ then: 200, now: 206 });

  const coin = (total: number, markPx: number) => ({ token: 150, total, markPx }) as SpotHolding;
  expect(keptCoinsWorth([coin(2, 20)], [coin(2, 21)])).toEqual({ then: 40, now: 42 });
  expect(keptCoinsWorth([coin(2, 20)], [coin(3, 21)])).toEqual({ then: 0, now: 0 });

  const today = { pnl: '10', base: '100', fromMs: 1, toMs: 2 };
  const moves = { stretch: '-3', equityAtRead: worth.then, equityNow: worth.now };
  expect(todayLive(today, moves)).toMatchObject({ pnl: 19, base: '97', venuePnl: '10' });
  expect(todayLive({ ...today, pnl: '-101' }).pct).toBeNull();
});
