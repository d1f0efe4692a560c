import { expect, test } from 'vitest';
import { HOUR_MS } from '@/lib/durations';
import { venueAnsweredWeight, venueInfoWeight, venueReadFamily } from './requestWeight';

const NOW = 1_700_000_000_000;
const candles = (interval: string, ms: number) => ({
  type: 'candleSnapshot',
  req: { coin: 'BTC', interval, startTime: NOW - ms, endTime: NOW },
});

test.each([
  [{ type: 'l2Book' }, 2, null, 'book'],
  [{ type: 'recentTrades' }, 25, 22, 'trades'],
  [{ type: 'userFills' }, 120, 22, 'history'],
  [{ type: 'userNonFundingLedgerUpdates' }, 20, null, 'history'],
  [{ type: 'fundingHistory', startTime: NOW - 168 * HOUR_MS }, 29, 22, 'market'],
  [{ type: 'fundingHistory', startTime: NOW + 1 }, 45, 22, 'market'],
  [{ type: 'userFunding', startTime: NOW - HOUR_MS }, 45, 22, 'history'],
  [candles('1m', 120 * 60_000), 23, 21, 'candles'],
  [candles('1d', 120 * 24 * HOUR_MS), 23, 21, 'candles'],
  [candles('7m', 1), 104, 21, 'candles'],
  [candles('1m', -1), 104, 21, 'candles'],
  [{ type: 'somethingNew' }, 20, null, 'other'],
])('%j weighs %i, with 35 rows %s, and is about %s', (request, weight, answered, family) => {
  expect(venueInfoWeight(request, NOW)).toBe(weight);
  expect(venueAnsweredWeight(request, 35)).toBe(answered);
  expect(venueReadFamily(request)).toBe(family);
});
