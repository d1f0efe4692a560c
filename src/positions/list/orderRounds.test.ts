import { expect, test } from 'vitest';
import type { OrderListRow } from '@/core/overlay/overlay';
import type { BasicOrderRow, TriggerOrderRow } from '@/venue/orders/openOrderRows';
import { EMPTY_VENUE_OPEN_ORDERS } from '@/venue/orders/venueOpenOrders';
import {
  newOrderMemory,
  reconcileOrders,
  withCancelled,
  type OrderRoundFacts,
  type OrderMemory,
} from './orderRounds';

const START = 1_790_000_000_000;

const order = (oid: number | '', change: Partial<OrderListRow> = {}): OrderListRow =>
  ({
    id: `db${oid}`,
    symbol: 'BTC',
    side: 'buy',
    orderType: 'limit',
    state: 'resting',
    venueOrderId: String(oid),
    ...change,
  }) as OrderListRow;
const basic = (oid: number, coin = 'BTC') => ({ oid, coin, origSz: '1' }) as BasicOrderRow;
const trigger = (oid: number, coin = 'BTC') => ({ oid, coin }) as TriggerOrderRow;

/** Plays seconds of the two lists, and tells what the user sees. */
function play() {
  let memory = newOrderMemory('0xaa');
  let facts: OrderRoundFacts = {
    wallet: '0xaa',
    isLive: true,
    backendRows: [],
    venue: EMPTY_VENUE_OPEN_ORDERS,
    markets: new Map(['BTC', 'xyz:TSLA'].map((symbol) => [symbol, { symbol }])),
    cancelled: new Set(),
  };
  function at(second: number, change: Partial<OrderRoundFacts> = {}) {
    facts = { ...facts, ...change };
    const round = reconcileOrders(memory, facts, START + second * 1000);
    memory = round.memory;
    const { listed, venueOnly, conditional } = round.view;
    return {
      seen: [
        ...listed.map(({ id }) => id),
        ...venueOnly.map(({ oid }) => `venue${oid}`),
        ...conditional.map(({ oid }) => `if${oid}`),
      ].join(' '),
      asks: round.dueDexes.length > 0,
      isCancelPending: round.view.isCancelPending,
    };
  }
  const venue = (
    second: number,
    basicRows: BasicOrderRow[] = [],
    triggers: TriggerOrderRow[] = [],
  ): Pick<OrderRoundFacts, 'venue'> => ({
    venue: {
      ...EMPTY_VENUE_OPEN_ORDERS,
      answered: true,
      answeredAt: new Map(['', 'xyz'].map((dex) => [dex, START + second * 1000])),
      basicRows,
      triggers,
      basicOrigSz: new Map(basicRows.map(({ oid }) => [oid, 1])),
    },
  });
  const note = (change: (memory: OrderMemory) => OrderMemory) => (memory = change(memory));
  return { at, venue, note };
}

test('a new order stays until a read that began after its grace lacks it', () => {
  const { at, venue } = play();
  at(0, { backendRows: [order(1), order('')], ...venue(-1) });
  expect(at(4.9, venue(4.8)).seen).toBe('db1 db');
  expect(at(5.05)).toMatchObject({ seen: 'db1 db', asks: true });
  expect(at(5.2, venue(5.06)).seen).toBe('db');
});

test('a dex that is not read proves nothing', () => {
  const { at, venue } = play();
  at(0, { backendRows: [order(1, { symbol: 'abc:X' }), order(2, { symbol: 'xyz:TSLA' })] });
  expect(at(10, venue(9)).seen).toBe('db1');
});

test('each order is listed once, where it belongs', () => {
  const { at, venue } = play();
  const backendRows = [
    order(1),
    order(2, { orderType: 'trigger', triggerKind: 'entry' }),
    order(3, { orderType: 'trigger', triggerKind: 'entry', triggerFiredAt: '2026-01-01' }),
    order(4, { orderType: 'trigger', triggerKind: 'tp' }),
    order(5, { state: 'filled' }),
    order(6, { failureReason: 'Insufficient margin' }),
  ];
  const known = venue(
    0,
    [basic(1), basic(3), basic(4), basic(7), basic(8, '@107')],
    [trigger(2), trigger(9), trigger(3)],
  );
  expect(at(0, { backendRows, ...known }).seen).toBe('db1 db3 venue7 venue4 if2 if9');
  expect(at(1, { cancelled: new Set(['7']) }).seen).toBe('db1 db3 venue4 if2 if9');
});

test('an order cancelled here is hidden until the venue has dropped it, or keeps listing it', () => {
  const { at, venue, note } = play();
  at(0, venue(0, [basic(1), basic(2)], [trigger(3)]));
  note((memory) => withCancelled(memory, [1, 3]));
  expect(at(0.1)).toMatchObject({ seen: 'venue2', isCancelPending: true });
  expect(at(1, venue(1, [basic(1), basic(2)])).seen).toBe('venue2');
  expect(at(2, venue(2, [basic(1), basic(2)])).seen).toBe('venue2');
  expect(at(3, venue(3, [basic(1), basic(2)]))).toMatchObject({
    seen: 'venue2 venue1',
    isCancelPending: false,
  });
});

test('only answers of its own dex count against an order that was cancelled here', () => {
  const { at, venue, note } = play();
  const first = venue(0, [basic(1)]);
  at(0, first);
  note((memory) => withCancelled(memory, [1]));
  for (const second of [1, 2, 3, 4]) {
    const answeredAt = new Map([...first.venue.answeredAt, ['xyz', START + second * 1000]]);
    expect(at(second, { venue: { ...first.venue, answeredAt } }).seen).toBe('');
  }
});

test('without a market list the orders of the venue still show, but for spot', () => {
  const { at, venue } = play();
  expect(at(0, { markets: new Map(), ...venue(0, [basic(1), basic(2, '@107')]) }).seen).toBe(
    'venue1',
  );
});

test('on paper the list of the backend is shown as it is', () => {
  const { at, venue } = play();
  at(0, { isLive: false, backendRows: [order(1)] });
  expect(at(30, venue(29, [basic(2)], [trigger(3)])).seen).toBe('db1');
});
