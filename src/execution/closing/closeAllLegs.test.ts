import { expect, test } from 'vitest';
import type { MarketList } from '@/signing/markets/marketList';
import type { VenuePositionMeta } from '@/venue/account/positions';
import { closeAllOutcome, planCloseAll } from './closeAllLegs';

const list = {
  env: 'testnet',
  assets: [
    { symbol: 'BTC', assetId: 0, szDecimals: 5 },
    { symbol: 'SOL', assetId: 2, szDecimals: 2 },
  ],
} as unknown as MarketList;

const position = (fields: Partial<VenuePositionMeta>): VenuePositionMeta => ({
  coin: 'SOL',
  isolated: false,
  leverage: 5,
  marginUsed: 0,
  positionValue: 0,
  szi: 1,
  ...fields,
});

test('a position is closed with room for the price to run', () => {
  const long = position({ coin: 'BTC', szi: 0.5, positionValue: 50_000 });
  const short = position({ szi: -2, positionValue: 200 });
  expect(planCloseAll([long, short], list)).toEqual([
    { symbol: 'BTC', coin: 'BTC', isBuy: false, price: '95000', size: '0.5' },
    { symbol: 'SOL', coin: 'SOL', isBuy: true, price: '105', size: '2' },
  ]);
});

test('a position without a price stops the close of all', () => {
  expect(planCloseAll([position({ entryPx: 100 })], list)).toMatchObject([{ price: '95' }]);
  expect(() => planCloseAll([position({})], list)).toThrow('nothing was closed');
});

test('what the venue did not fill or confirm is never told as closed', () => {
  const sol = position({ szi: 1, positionValue: 100 });
  const planned = planCloseAll([sol, sol, sol, sol], list);
  const filled = { kind: 'filled', oid: 1, avgPx: '100' } as const;
  const outcome = closeAllOutcome(planned, {
    kind: 'legs',
    legs: [
      { ...filled, totalSz: '0.9999999999999' },
      { ...filled, totalSz: '0.5' },
      { kind: 'unproven', message: 'why' },
      { kind: 'error', message: 'no match' },
    ],
  });
  expect(outcome).toMatchObject({
    closed: 1,
    partial: 1,
    failed: 2,
    attempted: 4,
    firstError: "The venue didn't confirm this close — check Positions in a moment.",
    legs: [
      { outcome: 'closed' },
      { outcome: 'partial', requestedSize: '1', filledSize: '0.5' },
      { outcome: 'unproven' },
      { outcome: 'failed', error: 'no match' },
    ],
  });
  expect(closeAllOutcome(planned, { kind: 'unproven', message: 'why' })).toMatchObject({
    closed: 0,
    failed: 4,
    firstError: "The venue didn't confirm these closes — check Positions in a moment.",
  });
});
