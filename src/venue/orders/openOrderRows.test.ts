import { expect, test } from 'vitest';
import { sentOrder } from '../testing/accountAnswers';
import {
  mapBasicOrderFills,
  mapBasicOrderRows,
  mapBasicOrderSizes,
  mapFrontendTriggerRows,
} from './openOrderRows';
import { parseFrontendOpenOrders } from './openOrders';
import { collectRestingEntryCoins } from './restingEntries';

const stop = sentOrder({ oid: 2, isTrigger: true, orderType: 'Stop Market', reduceOnly: true });
const profit = sentOrder({ ...stop, oid: 3, orderType: 'Take Profit Market' });

test('a new kind of order hides no other, and can be seen itself', () => {
  const parent = sentOrder({ children: [stop] });
  const trailing = { oid: 4, coin: 'BTC', side: 'A', sz: '0.5', limitPx: null };
  const orders = parseFrontendOpenOrders([parent, trailing, {}], 'main');
  expect(orders).toEqual([parent, expect.objectContaining({ ...trailing, limitPx: '0.0' })]);
  expect(mapBasicOrderRows(orders)).toMatchObject([{}, { oid: 4, origSz: '0.5' }]);
  expect(collectRestingEntryCoins(orders.slice(1))).toEqual(new Set(['BTC']));
  for (const unreadable of [[{ ...stop, oid: 0 }], {}]) {
    expect(() => parseFrontendOpenOrders(unreadable, 'xyz')).toThrow(
      'frontendOpenOrders(xyz): unrecognized answer',
    );
  }
});

test('orders that wait for a price come first, then those that wait for a parent', () => {
  const parent = sentOrder({ oid: 1, children: [stop, profit] });
  const rows = mapFrontendTriggerRows([parent, stop]);
  expect(rows.map(({ oid, pendingParentOid }) => [oid, pendingParentOid])).toEqual([
    [2, undefined],
    [3, 1],
  ]);
});

test.each([
  ['Limit', 'N/A', 'limit'],
  ['Stop Limit', 'Triggered', 'limit'],
  ['Take Profit Market', 'Triggered', 'market'],
  ['Market', 'N/A', null],
] as const)(
  'a plain order of type "%s" (%s) executes as: %s',
  (orderType, triggerCondition, execution) => {
    const orders = [sentOrder({ orderType, triggerCondition })];
    expect(mapBasicOrderRows(orders)).toMatchObject([{ execution }]);
  },
);

test.each([
  ['Stop Market', 'market'],
  ['Take Profit Limit', 'limit'],
] as const)(
  'an order of type "%s" that waits for a price executes as: %s',
  (orderType, execution) => {
    const orders = [sentOrder({ ...stop, orderType, triggerCondition: 'Price below 90' })];
    expect(mapFrontendTriggerRows(orders)).toMatchObject([{ execution }]);
  },
);

test('plain orders tell what was filled of them', () => {
  const orders = [
    sentOrder({ oid: 1, origSz: '0.3', sz: '0.1' }),
    sentOrder({ oid: 2, origSz: '1', sz: '2' }),
    stop,
  ];
  expect(mapBasicOrderRows(orders).map(({ oid }) => oid)).toEqual([1, 2]);
  expect([...mapBasicOrderFills(orders.slice(0, 2))]).toEqual([[1, 0.2]]);
  expect([...mapBasicOrderSizes(orders)]).toEqual([
    [1, 0.3],
    [2, 1],
  ]);
});

test('a resting order may open a position unless it can only reduce one', () => {
  const child = sentOrder({ coin: 'SOL' });
  const orders = [sentOrder({ ...stop, coin: 'ETH', children: [child, profit] }), sentOrder()];
  expect([...collectRestingEntryCoins(orders)]).toEqual(['SOL', 'BTC']);
});
