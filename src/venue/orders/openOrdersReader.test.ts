import { beforeEach, describe, expect, test } from 'vitest';
import { noteOwnOpenOrdersChange } from '@/core/overlay/ownOrderChange';
import { getVenueRestingEntrySnapshot } from '@/core/overlay/restingEntries';
import { sentOrder } from '../testing/accountAnswers';
import { failing, lateAnswer, openFakeAccount } from '../testing/fakeAccount';
import { NOON, pass, stopClock } from '../testing/fakeTime';
import { createOpenOrdersReader } from './openOrdersReader';
import { freshRestingEntries } from './restingEntries';
import { openOrdersSafetyTickDue } from './safetyTick';
import { openOrdersScopeKey, sharedOpenOrders } from './sharedOpenOrders';

const USER = '0xAbC';

stopClock();

function setUp(frontendOpenOrders: unknown = [sentOrder()], dexes: string[] = []) {
  const venue = openFakeAccount({ frontendOpenOrders });
  const shareAs = openOrdersScopeKey(USER, dexes);
  const reader = createOpenOrdersReader({ user: USER, dexes, shareAs }, venue.account.openOrders);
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
  expect(orders()).toMatchObject({ answered: true, stale: false, answeredAt: NOON });
  expect(orders().basicRows.map(({ coin }) => coin)).toEqual(['BTC', 'xyz:TSLA']);
  expect(shared()).toBe(orders());
  end();
  expect(shared()).toBeUndefined();
});

test('twenty fills in a second cost one read in each quarter of it, and one at the end', async () => {
  const times: number[] = [];
  const { connection } = setUp(() => {
    times.push(Date.now() - NOON);
    return [];
  });
  await pass(1000);
  for (let fill = 0; fill < 20; fill += 1) {
    connection.accountVersion.bump();
    await pass(50);
  }
  await pass(2000);
  expect(times).toEqual([0, 1000, 1250, 1500, 1750, 2000]);
});

test('a failed read leaves the last orders, marked as old until the next tick', async () => {
  const { answers, orders, shared, connection } = setUp(({ dex }: { dex?: string }) =>
    dex ? [] : [sentOrder()],
  );
  await pass(0);
  answers.frontendOpenOrders = failing();
  connection.accountVersion.bump();
  await pass(0);
  expect(orders()).toMatchObject({ answered: true, stale: true, basicRows: [{ coin: 'BTC' }] });
  expect(shared()?.stale).toBe(true);
  answers.frontendOpenOrders = [];
  await pass(10_000);
  expect(orders()).toMatchObject({ stale: false, basicRows: [] });
});

test('a read that hangs is given up after eight seconds', async () => {
  const { orders, reads } = setUp(() => new Promise(() => {}));
  await pass(10_000);
  expect(reads()).toBe(2);
  expect(orders().answered).toBe(false);
});

describe('the list of resting entries', () => {
  // It outlives a test, and nothing older takes its place.
  let hours = 0;
  beforeEach(() => pass((hours += 1) * 3_600_000));

  test('is taken from a read that a newer one has overtaken, but not shown', async () => {
    const late = lateAnswer();
    const { answers, orders } = setUp(late.answer);
    await pass(5);
    answers.frontendOpenOrders = () => new Promise(() => {});
    orders().refetch();
    late.give([sentOrder({ oid: 42 })]);
    await pass(0);
    expect(getVenueRestingEntrySnapshot()?.openOids).toEqual(new Set(['42']));
    expect(orders().answered).toBe(false);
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

test('while every change is announced, orders are read once a minute', async () => {
  const { connection, socket, reads, reader } = setUp([]);
  connection.subscribeUserEvents(USER, () => {});
  await pass(0);
  const passLive = async (seconds: number) => {
    for (let second = 0; second < seconds; second += 5) {
      socket().say('pong', null);
      await pass(5000);
    }
  };
  await passLive(20); // the first good read within the live stream is at 10 seconds
  expect(reads()).toBe(2);
  await passLive(40);
  expect(reads()).toBe(2);
  await passLive(20);
  expect(reads()).toBe(3);
  noteOwnOpenOrdersChange();
  await passLive(10);
  expect(reads()).toBe(4);
  reader.setFast(true);
  await passLive(20);
  expect(reads()).toBe(6);
});

const quiet = {
  now: 100_000,
  liveSince: 10_000,
  lastOkAt: 50_000,
  lastFailed: false,
  ownChangeAt: 0,
  resumedAt: 0,
  fast: false,
  dexRowsRest: false,
  dexEventsSeen: false,
};

test.each([
  [false, {}],
  [true, { liveSince: null }],
  [true, { liveSince: 45_001 }],
  [true, { ownChangeAt: 50_000 }],
  [true, { resumedAt: 50_000 }],
  [true, { dexRowsRest: true }],
  [false, { dexRowsRest: true, dexEventsSeen: true }],
  [true, { now: 110_000 }],
])('a read without an event is due: %s, with %o', (isDue, changes) => {
  expect(openOrdersSafetyTickDue({ ...quiet, ...changes })).toBe(isDue);
});

test('one order is found by its id, and orders of a dex are counted', async () => {
  const { account, answers, asked } = setUp([sentOrder({ oid: 5_000_000_184 })]);
  expect(await account.fetchVenueOpenOrder(USER, 5_000_000_184)).toEqual({
    oid: 5_000_000_184,
    isBuy: true,
    limitPx: '90000',
    sz: '0.5',
    reduceOnly: false,
    tif: 'Gtc',
    isTrigger: false,
  });
  expect(await account.fetchVenueOpenOrder(USER, 705_032_888)).toBeNull();
  answers.openOrders = [sentOrder(), sentOrder()];
  expect(await account.fetchDexOpenOrderCount(USER, 'xyz')).toBe(2);
  expect(asked.at(-1)).toEqual({ type: 'openOrders', user: USER, dex: 'xyz' });
  answers.openOrders = failing();
  await expect(account.fetchDexOpenOrderCount(USER)).rejects.toThrow('openOrders(main) 500');
});
