import { expect, test } from 'vitest';
import type { UserFill } from '@/venue/history/fills';
import type { HistoricalOrder } from '@/venue/history/historicalOrders';
import { applyFilters, EMPTY_FILTERS } from './orderFilters';
import { mapOpenOrders, mapOrders } from './orderRows';

const change = (
  status: string,
  statusTimestamp: number,
  order: Partial<HistoricalOrder['order']> = {},
): HistoricalOrder => ({
  status,
  statusTimestamp,
  order: {
    oid: 1,
    timestamp: statusTimestamp,
    coin: 'ETH',
    side: 'B',
    limitPx: '100',
    sz: '0.1',
    origSz: '0.3',
    triggerPx: '0.0',
    orderType: 'Limit',
    tif: 'Gtc',
    reduceOnly: false,
    ...order,
  },
});

const fill = (px: number, sz: number) => ({ oid: 1, px, sz }) as UserFill;
const only = (changes: HistoricalOrder[], fills: UserFill[] = []) => mapOrders(changes, fills)[0];

test.each([
  ['open', 'filled', 'filled'],
  ['filled', 'open', 'filled'],
  ['canceled', 'rejected', 'canceled'],
])('of %s and %s at one time %s counts', (first, second, kept) => {
  const rows = mapOrders([change(first, 5), change(second, 5)], []);
  expect(rows.map(({ status }) => status)).toEqual([kept]);
});

test('an order has its first and its last time, and the average of its fills', () => {
  const changes = [change('filled', 9), change('open', 2)];
  expect(only(changes, [fill(100, 1), fill(106, 2)])).toMatchObject({
    createdMs: 2,
    updatedMs: 9,
    avgPx: 104,
    filledSz: 0.2,
    remainingSz: 0.1,
  });
  expect(only(changes, [fill(100, 0.1)])).toMatchObject({ avgPx: null });
});

test.each([
  ['at once', { tif: 'Ioc' }, { type: 'Market', limitPx: null, triggerPx: null }],
  [
    'a stop at market',
    { orderType: 'Stop Market', triggerPx: '90', tif: 'Ioc' },
    { type: 'Stop Market', limitPx: null, triggerPx: 90, isTrigger: true },
  ],
  [
    'a stop without its price',
    { orderType: 'Stop Limit' },
    { type: 'Stop Limit', limitPx: 100, triggerPx: null },
  ],
  ['more left than placed', { sz: '1' }, { origSz: NaN, filledSz: NaN, remainingSz: 1 }],
])('%s', (_what, order, row) => {
  expect(only([change('open', 1, order)])).toMatchObject(row);
});

test('orders are filtered by the word on their card', () => {
  const rows = mapOrders(
    [
      change('tickRejected', 5, { oid: 5 }),
      change('iocCancelRejected', 4, { oid: 4 }),
      change('marginCanceled', 3, { oid: 3 }),
      change('filled', 2, { oid: 2, side: 'A' }),
      change('triggered', 1, { oid: 1, orderType: 'Stop Market' }),
    ],
    [],
  );
  const oids = (filters: Partial<typeof EMPTY_FILTERS>, conditional = false) =>
    applyFilters(rows, { ...EMPTY_FILTERS, ...filters }, conditional).map(({ oid }) => oid);
  expect(oids({ status: 'canceled' })).toEqual([4, 3]);
  expect(oids({ status: 'rejected' })).toEqual([5]);
  expect(oids({ direction: 'sell' })).toEqual([2]);
  expect(oids({}, true)).toEqual([1]);
  expect(oids({ orderType: 'Market' }, true)).toEqual([]);
});

test('an order for coins rests among the others', () => {
  const resting = (coin: string, timestamp: number) => ({
    ...change('open', timestamp, { coin, oid: timestamp }).order,
    isBuy: true,
  });
  const basicRows = [resting('ETH', 1), resting('@107', 2)] as never;
  const rows = mapOpenOrders({ basicRows, triggers: [] }, []);
  expect(rows.map(({ coin, side }) => `${side} ${coin}`)).toEqual(['buy @107', 'buy ETH']);
});
