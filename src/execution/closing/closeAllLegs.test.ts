import { expect, test } from 'vitest';
import type { MarketList } from '@/signing/markets/marketList';
import type { VenuePositionMeta } from '@/venue/account/positions';
import { closeAllOutcome, plannedClose, positionsToClose } from './closeAllLegs';

const btc = { symbol: 'BTC-PERP', assetId: 0, szDecimals: 5, maxLeverage: 40 };
const list: MarketList = { env: 'testnet', assets: [btc] };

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
  const open = [
    position({ coin: 'BTC', szi: -0.5, positionValue: 50_000 }),
    position({ coin: 'ETH', szi: 0 }),
    position({ coin: 'NEW', szi: 2, entryPx: 100 }),
  ];
  const [btcShort, newLong] = positionsToClose(open, list);
  expect(plannedClose({ ...btcShort!, market: btc })).toEqual({
    symbol: 'BTC-PERP',
    coin: 'BTC',
    assetIndex: 0,
    isBuy: true,
    price: '105000',
    size: '0.5',
  });
  // Nobody knows its market yet.
  expect(newLong).toEqual({ symbol: 'NEW', coin: 'NEW', side: 'long', size: 2, price: 100 });
  expect(positionsToClose(open, list, 'BTC-PERP')).toEqual([btcShort]);
});

test('a position without a price stops the close of all', () => {
  expect(() => positionsToClose([position({})], list)).toThrow('nothing was closed');
});

test('what the venue did not fill or confirm is never told as closed', () => {
  const sol = { symbol: 'SOL', coin: 'SOL', assetIndex: 2, isBuy: false, price: '95', size: '1' };
  const planned = [sol, sol, sol, sol];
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
