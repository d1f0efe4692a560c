/*
 * Sends a simulated app to the background and back, and checks what becomes of the connection, the
 * feed health and the live marks. `setUp` puts one coin on screen and one mark in the store, and
 * hands out the switch that the app state would drive.
 */
import { expect, test, vi } from 'vitest';
import { createAppStateForFeeds } from './appStateForFeeds';
import { createMarket } from './createMarket';
import { pass, stopClock } from './testing/fakeTime';
import { createFakeVenue } from './testing/fakeVenue';

stopClock();

async function setUp() {
  const venue = createFakeVenue();
  vi.stubGlobal('fetch', venue.fetch);
  const market = createMarket({ connection: venue.connection, candleServerFor: () => null });
  const followApp = createAppStateForFeeds(market);
  market.onScreenCoins.show({}, ['BTC']);
  market.liveMarks.acquireLiveMark('ETH');
  await pass(250);
  venue.say('activeAssetCtx', { coin: 'ETH', ctx: { markPx: '1' } });
  await pass(300);
  const away = async (ms: number) => {
    followApp(false);
    await pass(ms);
    followApp(true);
  };
  return { ...venue, ...market, followApp, away };
}

test('a short absence has the connection tested, a long one has it replaced', async () => {
  const { away, sockets, connection } = await setUp();
  await away(5000);
  expect(sockets).toHaveLength(1);
  expect(connection.resumeWindowLeftMs()).toBe(0);
  // Exactly at the limit: an absence is long from 15000 ms on, so this one opens the window of
  // 8000 ms, where the 5000 ms before left it at 0.
  await away(15_000);
  expect(sockets).toHaveLength(2);
  expect(connection.resumeWindowLeftMs()).toBe(8000);
});

test('nobody is told that prices are old while the app was away, and no old mark is left', async () => {
  const { followApp, connection, liveMarks, onScreenCoins } = await setUp();
  const { feedHealth } = connection;
  followApp(false);
  vi.setSystemTime(Date.now() + 60_000); // the phone slept: no timer ran
  expect([feedHealth.ageMs(), onScreenCoins.heldCoins()]).toEqual([null, []]);
  // The mark outlasts the absence itself; it is the publishing on return that drops it.
  expect(liveMarks.prices.getState().marks.size).toBe(1);
  followApp(true);
  expect([feedHealth.ageMs(), onScreenCoins.heldCoins()]).toEqual([0, ['BTC']]);
  expect(liveMarks.prices.getState().marks.size).toBe(0);
});
