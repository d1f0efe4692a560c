import { expect, test } from 'vitest';
import type { TriggerOrderRow } from '@/venue/orders/openOrderRows';
import { positionStops, stoppedPct } from './positionStops';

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

test.each([
  ['two for parts', [{ sz: '0.1' }, { sz: '0.07' }], 17],
  ['one that was set for half of it', [{ sz: '0.5', isPositionTpsl: true }], 50],
  ['one for all of it', [{ sz: '0.1' }, { sz: '0.0', isPositionTpsl: true }], 100],
  ['more than there is', [{ sz: '0.6' }, { sz: '0.6' }], 100],
  ['all but a rest', [{ sz: '0.996' }], 99],
  ['half of it, in whole lots', [{ sz: '0.4998' }], 50],
  ['many that make up the whole', Array(10).fill({ sz: '0.1' }), 100],
  ['one that waits for its order', [{ sz: '0.2' }, { sz: '0.8', pendingParentOid: 7 }], 20],
])('how much of a position is stopped: %s', (_, stops, pct) => {
  const venue = stops.map((fields) => trigger('Stop Market', '90000', fields));
  expect(stoppedPct('sl', 1, { venue, coin: 'BTC', long: true })).toBe(pct);
});
