import { afterEach, beforeEach, describe, expect, test } from 'vitest';
import { noteOwnOpenOrdersChange } from '@/core/overlay/ownOrderChange';
import { getVenueRestingEntrySnapshot } from '@/core/overlay/restingEntries';
import { addOrderSurface } from '../screen/orderSurfaces';
import { createScreenGate, type ScreenGate } from '../screen/screenGate';
import { sentClearinghouse, sentOrder, sentPosition } from '../testing/accountAnswers';
import { failing, lateAnswer, openFakeAccount } from '../testing/fakeAccount';
import { NOON, pass, stopClock } from '../testing/fakeTime';
import { freshRestingEntries } from './restingEntries';
import { openOrdersSafetyTickDue } from './safetyTick';
import { openOrdersScopeKey, sharedOpenOrders } from './sharedOpenOrders';

const USER = '0xAbC';

stopClock();

/** The order ticket, in front unless a test puts it away. */
let ticket: ScreenGate;
let removeTicket: () => void;
beforeEach(() => {
  ticket = createScreenGate(true);
  removeTicket = addOrderSurface(ticket);
});
afterEach(() => removeTicket());

function setUp(frontendOpenOrders: unknown = [sentOrder()], dexes: string[] = []) {
  const venue = openFakeAccount({ frontendOpenOrders });
  const shareAs = openOrdersScopeKey(USER, dexes);
  const reader = venue.account.liveOpenOrders({ user: USER, dexes, shareAs });
  const end = reader.start();
  return {
    ...venue,
    reader,
    end,
    orders: () => reader.state.getState(),
    shared: () => sharedOpenOrders.getState()[shareAs],
    reads: () => venue.asks('frontendOpenOrders'),
  };
}

test('orders of all dexes are listed, and shared while the reader runs', async () => {
  const { orders, shared, end } = setUp(
    ({ dex }: { dex?: string }) => [sentOrder(dex ? { coin: 'xyz:TSLA', oid: 7 } : {})],
    ['xyz'],
  );
  expect(orders()).toMatchObject({ answered: false, basicRows: [] });
  await pass(0);
  expect(orders()).toMatchObject({ answered: true, stale: false });
  expect([...orders().answeredAt]).toEqual([
    ['', NOON],
    ['xyz', NOON],
  ]);
  expect(orders().basicRows.map(({ coin }) => coin)).toEqual(['BTC', 'xyz:TSLA']);
  expect(shared()).toBe(orders());
  end();
  expect(shared()).toBeUndefined();
});

test('a dex that fails hides no orders of the others, and keeps its own as old ones', async () => {
  const byDex = ({ dex }: { dex?: string }) =>
    dex === 'abc' ? failing()() : [sentOrder(dex ? { coin: 'xyz:TSLA', oid: 7 } : {})];
  const { answers, orders, shared, connection } = setUp(byDex, ['abc', 'xyz']);
  await pass(0);
  expect(orders()).toMatchObject({ answered: false, stale: true });
  expect(orders().basicRows.map(({ coin }) => coin)).toEqual(['BTC', 'xyz:TSLA']);
  expect([...orders().answeredAt.keys()]).toEqual(['', 'xyz']);
  answers.frontendOpenOrders = [];
  await pass(1000);
  expect(orders()).toMatchObject({ answered: true, stale: false });
  answers.frontendOpenOrders = failing();
  connection.accountVersion.bump(['BTC']);
  await pass(400);
  expect(orders()).toMatchObject({ answered: true, stale: true, basicRows: [{ coin: 'BTC' }, {}] });
  expect(shared()?.stale).toBe(true);
});

test('a dex that hangs is given up after eight seconds, and the others are there at once', async () => {
  const { orders, reads } = setUp(
    ({ dex }: { dex?: string }) => (dex ? new Promise(() => {}) : [sentOrder()]),
    ['xyz'],
  );
  await pass(7999);
  expect(orders()).toMatchObject({ answered: false, stale: false, basicRows: [{ coin: 'BTC' }] });
  await pass(1);
  expect(orders().stale).toBe(true);
  await pass(1000);
  expect(reads()).toBe(3);
});

describe('the list of resting entries', () => {
  // It outlives a test, and nothing older takes its place.
  let hours = 0;
  beforeEach(() => pass((hours += 1) * 3_600_000));

  test('is taken also from a read whose screen has gone', async () => {
    const late = lateAnswer();
    const { end } = setUp(late.answer);
    await pass(5);
    end();
    late.give([sentOrder({ oid: 42 })]);
    await pass(0);
    expect(getVenueRestingEntrySnapshot('')?.openOids).toEqual(new Set(['42']));
  });

  test('answers for its own user, for the dexes that were read, and for 20 seconds', async () => {
    const { end } = setUp([sentOrder()], ['xyz']);
    await pass(0);
    end();
    await pass(20_000);
    expect(freshRestingEntries('0xABC', 'xyz')?.entryCoins).toEqual(new Set(['BTC']));
    expect(freshRestingEntries('0xABC', 'abc')).toBeNull();
    expect(freshRestingEntries('0xDef', '')).toBeNull();
    await pass(1);
    expect(freshRestingEntries(USER, '')).toBeNull();
  });
});

test('orders are read once a minute, more often while the venue may not tell of changes', async () => {
  const { connection, socket, reads, reader } = setUp([sentOrder()]);
  const passLive = async (seconds: number) => {
    for (let second = 0; second < seconds; second += 5) {
      socket().say('pong', null);
      await pass(5000);
    }
  };
  await pass(30_000);
  expect(reads()).toBe(4);
  connection.subscribeUserEvents(USER, () => {});
  await pass(0);
  await passLive(20); // the first good read within the live stream
  expect(reads()).toBe(5);
  await passLive(45);
  expect(reads()).toBe(5);
  await passLive(10);
  expect(reads()).toBe(6);
  reader.setFast(true);
  await passLive(25);
  expect(reads()).toBe(8);
});

test('an order from before the venue announces any is seen at once', async () => {
  const { connection, answers, orders, reads, say } = setUp([], ['xyz']);
  const begin = () => say('userFills', { user: USER, isSnapshot: true, fills: [] });
  await pass(0);
  expect(orders()).toMatchObject({ answered: true, basicRows: [] });
  answers.frontendOpenOrders = ({ dex }: { dex?: string }) => (dex ? [] : [sentOrder()]);
  connection.subscribeUserEvents(USER, () => {});
  await pass(700);
  begin();
  await pass(0);
  expect(orders().basicRows).toHaveLength(1);
  expect(reads()).toBe(4);
  begin();
  await pass(0);
  expect(reads()).toBe(4);
});

test.each([
  ['with the stream', 300, [0, 3]],
  ['with one that comes late, but the main dex', 3000, [1, 4]],
  ['without one that does not come', 4000, [1, 3]],
])('the first lists are read once, %s', async (_, begunMs, [before, after]) => {
  const { connection, account, asks, say } = openFakeAccount({ frontendOpenOrders: [] });
  connection.subscribeUserEvents(USER, () => {});
  account.liveOpenOrders({ user: USER, dexes: ['abc', 'xyz'] }).start();
  await pass(begunMs - 1);
  expect(asks('frontendOpenOrders')).toBe(before);
  if (begunMs < 4000) say('userFills', { user: USER, isSnapshot: true, fills: [] });
  await pass(1);
  expect(asks('frontendOpenOrders')).toBe(after);
  await pass(5000);
  expect(asks('frontendOpenOrders')).toBe(after);
});

test('an outage costs no list of a builder dex, and its end one read of each', async () => {
  const { account, answers, asked, connection, say } = openFakeAccount();
  const known = { ...answers, frontendOpenOrders: [] };
  Object.keys(known).forEach((type) => (answers[type] = failing(502)));
  connection.subscribeUserEvents(USER, () => {});
  account.readers.follow({ wallet: USER, laneKey: 'abc,xyz' }, () => {});
  account.liveOpenOrders({ user: USER, dexes: ['abc', 'xyz'] }).start();
  const readDexes = () =>
    asked.splice(0).flatMap(({ type, dex }) => (type === 'frontendOpenOrders' && dex) || []);
  await pass(20_000);
  expect(readDexes()).toEqual([]);
  Object.assign(answers, known);
  await pass(3000);
  expect(readDexes()).toEqual([]);
  say('userFills', { user: USER, isSnapshot: true, fills: [] });
  await pass(10_000);
  expect(readDexes()).toEqual(['abc', 'xyz']);
});

test('out of sight only those dexes are read on which something is held', async () => {
  ticket.set(false);
  const { account, answers, asked, connection } = setUp([], ['abc', 'xyz']);
  const readDexes = () =>
    asked
      .splice(0)
      .flatMap(({ type, dex = '' }) => (type === 'frontendOpenOrders' ? String(dex) : []));
  answers.clearinghouseState = ({ dex }: { dex?: string }) =>
    sentClearinghouse(dex === 'xyz' ? [sentPosition({ coin: 'xyz:TSLA' })] : []);
  await pass(0);
  expect(readDexes()).toEqual(['']);
  const endAccount = account.readers.follow({ wallet: USER, laneKey: 'abc,xyz' }, () => {});
  await pass(1);
  expect(readDexes()).toEqual(['xyz']);
  connection.accountVersion.bump();
  await pass(5000);
  expect(readDexes().sort()).toEqual(['', 'xyz']);

  const endPage = account.liveOpenOrders({ user: USER, dexes: ['abc'] }).start();
  await pass(0);
  expect(readDexes()).toEqual(['abc']);
  endPage();
  endAccount();
});

describe('the way out', () => {
  const DEXES = Array.from({ length: 15 }, (_, n) => `d${n}`);
  const LANES = ['', ...DEXES];

  /** Nothing rests but on two dexes, and charts have used what is not kept for exits. */
  async function setUpBusy() {
    ticket.set(false);
    const venue = setUp(
      ({ dex }: { dex?: string }) =>
        ['d1', 'd2'].includes(dex ?? '') ? [sentOrder({ coin: `${dex}:X` })] : [],
      DEXES,
    );
    const { connection, say } = venue;
    connection.subscribeUserEvents(USER, () => {});
    say('userFills', { user: USER, isSnapshot: true, fills: [] });
    connection.noteSpentBefore([{ at: Date.now(), weight: 750 }]);
    await pass(0);
    return venue;
  }

  test('with a ticket in front all lists are read, also where charts have used the minute', async () => {
    const { orders, account } = await setUpBusy();
    expect(orders().answeredAt.size).toBe(0);
    ticket.set(true);
    account.noteOrderSurface();
    await pass(0);
    expect(orders().answered).toBe(true);
  });

  test('what an exit reads is on screen at once, and read no second time', async () => {
    const { answers, account, orders, reads } = setUp([]);
    await pass(1000);
    answers.frontendOpenOrders = [sentOrder()];
    await account.readOpenOrdersNow(USER, '');
    expect(orders().basicRows).toHaveLength(1);
    await pass(9000);
    expect(reads()).toBe(2);
  });

  test('all is cancelled on every dex, and where that is too much, not on those surely empty', async () => {
    const { account, connection, socket } = await setUpBusy();
    expect(account.dexesToCancelOn(USER, LANES)).toEqual(LANES);
    await Promise.all(LANES.map((dex) => account.readOpenOrdersNow(USER, dex)));
    expect(account.dexesToCancelOn(USER, LANES)).toEqual(['d1', 'd2']);
    connection.accountVersion.bump(['d3:X']);
    expect(account.dexesToCancelOn(USER, LANES)).toEqual(['d1', 'd2', 'd3']);
    noteOwnOpenOrdersChange('d4');
    expect(account.dexesToCancelOn(USER, LANES)).toEqual(['d1', 'd2', 'd3', 'd4']);
    socket().events.closed();
    expect(account.dexesToCancelOn(USER, LANES)).toEqual(LANES);
  });
});

const quiet = {
  liveSince: 10_000,
  lastOkAt: 50_000,
  ownChangeAt: 0,
  rowsRest: true,
  isAnnounced: true,
};

test.each([
  [false, {}],
  [true, { liveSince: null }],
  [true, { liveSince: 45_001 }],
  [true, { isAnnounced: false }],
  [false, { isAnnounced: false, rowsRest: false }],
  [true, { isAnnounced: false, rowsRest: false, ownChangeAt: 50_000 }],
  [false, { ownChangeAt: 50_000 }],
])('orders may have changed without a word: %s, with %o', (isDue, changes) => {
  expect(openOrdersSafetyTickDue({ ...quiet, ...changes })).toBe(isDue);
});

test('an order is not changed without a word for its stop of a new kind', async () => {
  const child = { oid: 7, coin: 'BTC', side: 'A', sz: '0.5' };
  const { account } = setUp([{ ...sentOrder(), children: [child] }]);
  const order = await account.fetchVenueOpenOrder(USER, sentOrder().oid);
  expect(order?.stops).toMatchObject([{ oid: 7, orderType: '' }]);
});

test('one order is found by its id, and orders of a dex are counted', async () => {
  const { account, answers, asked } = setUp([sentOrder({ oid: 5_000_000_184 })]);
  expect(await account.fetchVenueOpenOrder(USER, 5_000_000_184)).toEqual({
    oid: 5_000_000_184,
    cloid: null,
    isBuy: true,
    limitPx: '90000',
    sz: '0.5',
    reduceOnly: false,
    tif: 'Gtc',
    isTrigger: false,
    origSz: '2',
    stops: [],
  });
  expect(await account.fetchVenueOpenOrder(USER, 705_032_888)).toBeNull();
  answers.openOrders = [sentOrder(), sentOrder()];
  expect(await account.fetchDexOpenOrderCount(USER, 'xyz')).toBe(2);
  expect(asked.at(-1)).toEqual({ type: 'openOrders', user: USER, dex: 'xyz' });
  answers.openOrders = failing();
  await expect(account.fetchDexOpenOrderCount(USER)).rejects.toThrow('openOrders(main) 500');
});
