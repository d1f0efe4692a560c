import { expect, test } from 'vitest';
import type { TriggerOrderRow } from '@/venue/orders/openOrderRows';
import { positionStops } from './positionStops';

const stop = (triggerPx: string, changes: Partial<TriggerOrderRow> = {}) =>
  ({
    coin: 'ETH',
    isBuy: false,
    orderType: 'Stop Market',
    triggerPx,
    reduceOnly: true,
    isPositionTpsl: false,
    ...changes,
  }) as TriggerOrderRow;
const long = { coin: 'ETH', side: 'long', stored: { takeProfit: '120', stopLoss: '0' } } as const;

test('only what would close the position is a stop of it', () => {
  const venue = [
    stop('90'),
    stop('90'),
    stop('130', { orderType: 'Take Profit Limit' }),
    stop('80', { isBuy: true }),
    stop('81', { coin: 'BTC' }),
    stop('82', { reduceOnly: false }),
    stop('83', { pendingParentOid: 7 }),
    stop('0'),
  ];
  expect(positionStops({ ...long, venue })).toEqual({ tp: ['130'], sl: ['90'] });
});

test('until the venue has answered, what the backend has stored is shown', () => {
  expect(positionStops({ ...long, venue: null })).toEqual({ tp: ['120'], sl: [] });
  expect(positionStops({ ...long, venue: [] })).toEqual({ tp: [], sl: [] });
});
