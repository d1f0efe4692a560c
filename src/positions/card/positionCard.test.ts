import type { ServerPositionRow } from '@contract/backend';
import { expect, test } from 'vitest';
import type { VenuePositionMeta } from '@/venue/account/positions';
import { positionCardFigures } from './positionCard';

const row = {
  symbol: 'ETH',
  side: 'long',
  size: '1',
  unrealizedPnl: '5',
  markPrice: '3000',
  leverage: '10',
  notional: '3000',
  collateral: '300',
  entryPrice: '2995',
  liquidationPrice: '2700',
} as ServerPositionRow;

const venue: VenuePositionMeta = {
  coin: 'ETH',
  szi: -2,
  isolated: true,
  leverage: 4,
  marginUsed: 1510,
  positionValue: 6000,
  entryPx: 3005,
  unrealizedPnl: 10,
  liquidationPx: null,
};

test('the venue is believed first, figure by figure', () => {
  expect(positionCardFigures(row, venue)).toEqual({
    coin: 'ETH',
    side: 'short',
    size: 2,
    pnl: 10,
    mark: 3000,
    isIsolated: true,
    leverage: 4,
    notional: 6000,
    margin: 1510,
    marginPutIn: 1500,
    entry: 3005,
    liquidation: 0,
  });
  const silent = { ...venue, marginUsed: 0, positionValue: 0, liquidationPx: undefined };
  expect(positionCardFigures(row, silent)).toMatchObject({
    mark: 3000,
    margin: 300,
    marginPutIn: 300,
    liquidation: 2700,
  });
});

test('without it the setting on screen tells the mode of its own market', () => {
  expect(positionCardFigures(row, undefined)).toMatchObject({ isIsolated: null, leverage: 10 });
  const setting = { type: 'isolated', value: 5 } as const;
  expect(positionCardFigures(row, undefined, setting)).toMatchObject({ isIsolated: true });
});
