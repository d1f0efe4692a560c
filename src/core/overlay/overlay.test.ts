import type { ServerPositionRow } from '@contract/backend';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  mergeOrdersWithOverlay,
  mergePositionsWithOverlay,
  overlayAddOrder,
  overlayAddPosition,
  overlayReset,
  overlayStore,
  overlayTombstoneOid,
  tombstonedOids,
  type OrderListRow,
} from './overlay';
import { publishVenueRestingEntrySnapshot } from './restingEntries';

const USER = '0xAb01';
const START = 1_000_000;

beforeEach(() => void vi.useFakeTimers({ now: START }));
afterEach(() => {
  overlayReset();
  // At the earliest time: it takes the place of what a test has read, and hides nothing.
  vi.setSystemTime(0);
  publishVenueRestingEntrySnapshot('', ['', 'xyz', 'abc'], []);
  vi.useRealTimers();
});

const position = (id: string, symbol: string, status = 'open') =>
  ({ id, symbol, status }) as ServerPositionRow;

const order = (venueOrderId: string, symbol = 'BTC') =>
  ({ id: `row-${venueOrderId}`, symbol, venueOrderId }) as OrderListRow;

const ids = (rows: { id: string }[] | undefined) => rows?.map(({ id }) => id);
const orderIds = (rows: OrderListRow[] | undefined) => ids(mergeOrdersWithOverlay(rows, USER));

test('a new position leads the list until the backend shows it open, and does not come back', () => {
  overlayAddPosition(position('new', 'BTC'));
  const closedBefore = [position('old', 'BTC', 'closed')];
  expect(ids(mergePositionsWithOverlay(closedBefore))).toEqual(['new', 'old']);
  const booked = [position('booked', 'BTC')];
  expect(mergePositionsWithOverlay(booked)).toBe(booked);
  expect(mergePositionsWithOverlay([])).toEqual([]);
});

test('entries last 75 seconds', () => {
  overlayAddPosition(position('new', 'BTC'));
  overlayAddOrder(order('1'));
  overlayTombstoneOid('2');
  vi.setSystemTime(START + 74_999);
  expect(ids(mergePositionsWithOverlay(undefined))).toEqual(['new']);
  expect(orderIds([order('2')])).toEqual(['row-1']);
  expect([...tombstonedOids()]).toEqual(['2']);
  vi.setSystemTime(START + 75_000);
  expect(mergePositionsWithOverlay(undefined)).toBeUndefined();
  expect(orderIds([order('2')])).toEqual(['row-2']);
  expect(tombstonedOids().size).toBe(0);
});

test('a cancelled order is in no list, whether the backend has listed it or not', () => {
  overlayAddOrder(order('1'));
  overlayAddOrder(order('2'));
  overlayTombstoneOid('1');
  expect(orderIds([])).toEqual(['row-2']);
  expect(orderIds([order('1'), order('3')])).toEqual(['row-2', 'row-3']);
  expect(orderIds([order('2')])).toEqual(['row-2']);
});

test.each([
  ['read after the order was added', {}, []],
  ['that lists the order', { openOids: ['1'] }, ['row-1']],
  ['begun before the order was added', { at: START }, ['row-1']],
  ['of another user', { user: '0xcd02' }, ['row-1']],
  ['that never read the lane of the order', { lanes: ['', 'abc'] }, ['row-1']],
])('a venue snapshot %s', (_, given, shown) => {
  overlayAddOrder(order('1', 'xyz:TSLA'));
  const snapshot = { user: USER, lanes: ['', 'xyz'], openOids: [] as string[], at: START + 1 };
  const { user, lanes, openOids, at } = { ...snapshot, ...given };
  vi.setSystemTime(at);
  publishVenueRestingEntrySnapshot(user, lanes, [], openOids);
  expect(ids(mergeOrdersWithOverlay(undefined, USER)) ?? []).toEqual(shown);
});

test('after the clock was set back, a list from before it does not hide a new order', () => {
  publishVenueRestingEntrySnapshot(USER, [''], []);
  vi.setSystemTime(START - 300_000);
  overlayAddOrder(order('1'));
  vi.setSystemTime(START - 299_000);
  publishVenueRestingEntrySnapshot(USER, [''], [], ['1']);
  expect(orderIds([])).toEqual(['row-1']);
});

test('with nothing to merge the very same list comes back, and a merge tells nobody', () => {
  const rows = [order('1')];
  expect(mergeOrdersWithOverlay(rows, USER)).toBe(rows);
  expect(mergeOrdersWithOverlay(undefined, USER)).toBeUndefined();

  overlayAddOrder(order('1'));
  const listener = vi.fn();
  const unsubscribe = overlayStore.subscribe(listener);
  expect(mergeOrdersWithOverlay(rows, USER)).toBe(rows);
  expect(listener).not.toHaveBeenCalled();
  unsubscribe();
});
