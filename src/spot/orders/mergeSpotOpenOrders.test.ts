import { expect, test } from 'vitest';
import type { OptimisticSpotOrder } from '@/execution/order/ackPatches';
import type { SpotOpenOrder } from '@/venue/spot/spotOpenOrders';
import { mergeSpotOpenOrders } from './mergeSpotOpenOrders';

const placed = (oid: number, acceptedAt: number) =>
  ({ oid, acceptedAt, pairIndex: 107, size: '2', filledSize: '0' }) as OptimisticSpotOrder;
const listed = (oid: number, timestamp: number) => ({ oid, timestamp }) as SpotOpenOrder;
const oids = (orders: readonly SpotOpenOrder[]) => orders.map(({ oid }) => oid);

test('an order just placed is there until a list that was asked for later lacks it', () => {
  const orders = [placed(7, 100), placed(8, 300)];
  expect(oids(mergeSpotOpenOrders({ rows: [], askedAt: undefined }, orders))).toEqual([8, 7]);
  expect(oids(mergeSpotOpenOrders({ rows: [listed(5, 50)], askedAt: 200 }, orders))).toEqual([
    8, 5,
  ]);
  const both = { rows: [listed(8, 290), listed(9, 290)], askedAt: 200 };
  expect(oids(mergeSpotOpenOrders(both, orders))).toEqual([9, 8]);
});
