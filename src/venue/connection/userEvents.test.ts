import { expect, test } from 'vitest';
import { NOON, pass, stopClock } from '../testing/fakeTime';
import { createFakeVenue } from '../testing/fakeVenue';
import type { ChangedCoins } from './accountVersion';
import type { AccountEvent } from './userEvents';

const USER = '0xAbC';

stopClock();

async function setUp() {
  const venue = createFakeVenue();
  const events: AccountEvent[] = [];
  const end = venue.connection.subscribeUserEvents(USER, (event) => events.push(event));
  await pass(0);
  return { ...venue, events, end };
}

test('orders and new fills are told and raise the account’s version; a snapshot does not', async () => {
  const { say, events, connection } = await setUp();
  say('userFills', { user: '0xabc', isSnapshot: true, fills: [1] });
  say('orderUpdates', [{ order: { coin: 'BTC' } }]);
  expect(connection.dexEventsSeen()).toBe(false);
  say('orderUpdates', [{ order: { coin: 'xyz:TSLA' } }]);
  say('userFills', { user: '0xABC', fills: [{ coin: 'ETH' }, { coin: 'ETH' }, { coin: 'BTC' }] });
  expect(events).toMatchObject([
    { kind: 'order', coins: ['BTC'] },
    { kind: 'order', coins: ['xyz:TSLA'] },
    { kind: 'fill', coins: ['ETH', 'BTC'] },
  ]);
  expect(events[2]!.data).toHaveLength(3);
  expect(connection.accountVersion.current()).toBe(3);
  expect(connection.dexEventsSeen()).toBe(true);
});

test.each([[[]], [[{ order: { coin: 'BTC' } }, {}]], ['?']])(
  'an event that does not name its coins (%j) may be about all of them',
  async (orders) => {
    const { say, connection } = await setUp();
    const changes: ChangedCoins[] = [];
    connection.accountVersion.subscribe((coins) => changes.push(coins));
    say('orderUpdates', orders);
    expect(changes).toEqual([null]);
  },
);

test('an event that several listen to raises the version once, until the last has gone', async () => {
  const { say, events, connection, end, subscribed } = await setUp();
  const endSecond = connection.subscribeUserEvents(USER.toLowerCase(), () => {});
  say('orderUpdates', [{ order: { coin: 'BTC' } }]);
  end();
  end();
  say('orderUpdates', [{ order: { coin: 'BTC' } }]);
  expect(events).toHaveLength(1);
  expect(connection.accountVersion.current()).toBe(2);
  expect(subscribed('orderUpdates')).toHaveLength(1);
  endSecond();
  expect(connection.accountEventsLiveSince(USER)).toBeNull();
});

test('what was read stands while the stream would have told of a change', async () => {
  const { say, connection, end } = await setUp();
  const { accountUnchangedSince, accountEventsLiveSince } = connection;
  await pass(7000);
  expect(accountUnchangedSince(USER, NOON + 6999)).toBe(false);
  expect(accountUnchangedSince(USER, NOON + 7000)).toBe(true);
  expect(accountUnchangedSince('0xOther', NOON + 7000)).toBe(false);
  say('orderUpdates', []);
  expect(accountUnchangedSince(USER, NOON + 7000)).toBe(false);
  expect(accountEventsLiveSince(USER)).toBe(NOON);
  end();
  expect(accountEventsLiveSince(USER)).toBeNull();
});

test('a reopened account stream counts as a change, at most every 30 seconds', async () => {
  const { connection, socket } = await setUp();
  const version = connection.accountVersion.current;
  expect(version()).toBe(0);
  for (const [waitMs, expected] of [
    [0, 1],
    [8000, 1],
    [30_000, 2],
  ] as const) {
    for (let passed = 0; passed < waitMs; passed += 5000) {
      socket().say('pong', null);
      await pass(5000);
    }
    socket().events.closed();
    await pass(2000);
    expect(version()).toBe(expected);
  }
});
