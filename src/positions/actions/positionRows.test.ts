import { expect, test } from 'vitest';
import type { VenuePositionMeta } from '@/venue/account/positions';
import { positionRowFromVenueMeta } from './positionRows';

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
