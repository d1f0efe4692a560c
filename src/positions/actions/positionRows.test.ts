import type { ServerPositionRow } from '@contract/backend';
import { expect, test } from 'vitest';
import type { VenuePositionMeta } from '@/venue/account/positions';
import { positionRowFromVenueMeta, venueReconciledPosition } from './positionRows';

const short: VenuePositionMeta = {
  coin: 'xyz:TSLA',
  isolated: false,
  leverage: 10,
  marginUsed: 60,
  positionValue: 600,
  szi: -2,
  entryPx: 310,
  liquidationPx: null,
  unrealizedPnl: 20,
};

test('a position of the venue reads like one of the backend', () => {
  expect(positionRowFromVenueMeta(short, 'xyz:TSLA')).toMatchObject({
    id: 'venue:xyz:TSLA',
    side: 'short',
    size: '2',
    markPrice: '300',
    liquidationPrice: '',
    notional: '600',
    collateral: '60',
  });
  expect(positionRowFromVenueMeta({ ...short, szi: 0 }, 'xyz:TSLA')).toBeNull();
  expect(positionRowFromVenueMeta({ ...short, positionValue: 0 }, 'xyz:TSLA')).toMatchObject({
    markPrice: '',
    notional: '',
  });
});

test("the venue's figures win over the backend's, where there are any", () => {
  const listed = {
    ...positionRowFromVenueMeta(short, 'xyz:TSLA')!,
    id: 'p1',
    leverage: '3',
    liquidationPrice: '400',
    takeProfit: '250',
  } satisfies ServerPositionRow;

  expect(venueReconciledPosition(listed, undefined)).toBe(listed);
  const reconciled = venueReconciledPosition(listed, { ...short, szi: 4, leverage: 0 });
  expect(reconciled).toMatchObject({
    id: 'p1',
    takeProfit: '250',
    side: 'long',
    size: '4',
    markPrice: '150',
    leverage: '3',
    liquidationPrice: '',
  });
  const silent = { ...short, liquidationPx: undefined };
  expect(venueReconciledPosition(listed, silent).liquidationPrice).toBe('400');
});
