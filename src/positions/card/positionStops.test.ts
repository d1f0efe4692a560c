import { expect, test } from 'vitest';
import type { TriggerOrderRow } from '@/venue/orders/openOrderRows';
import { positionStops } from './positionStops';

const trigger = (orderType: string, triggerPx: string, fields: Partial<TriggerOrderRow> = {}) =>
  ({
    coin: 'BTC',
    isBuy: false,
    reduceOnly: true,
    isPositionTpsl: false,
    orderType,
    triggerPx,
    ...fields,
  }) as TriggerOrderRow;

const stored = { takeProfit: '120000', stopLoss: '' };

test('the stops of a position are those that would close it', () => {
  const venue = [
    trigger('Take Profit Market', '110000'),
    trigger('Take Profit Limit', '110000'),
    trigger('Stop Market', '90000', { reduceOnly: false, isPositionTpsl: true }),
    trigger('Stop Market', '91000', { pendingParentOid: 7 }), // of an order that waits
    trigger('Stop Market', '92000', { isBuy: true }), // would add to it
    trigger('Stop Market', '93000', { coin: 'ETH' }),
  ];
  const position = { coin: 'BTC', long: true, stored };
  expect(positionStops({ ...position, venue })).toEqual({ tp: ['110000'], sl: ['90000'] });
  expect(positionStops({ ...position, venue: null })).toEqual({ tp: ['120000'], sl: [] });
});
