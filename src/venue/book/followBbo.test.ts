/*
 * Checks that `followBbo` drops its price when its own lane reopens, and keeps it when an
 * unrelated subscription opens one.
 */
import { expect, test } from 'vitest';
import { pass, stopClock } from '../testing/fakeTime';
import { createFakeVenue } from '../testing/fakeVenue';
import { followBbo } from './followBbo';

stopClock();

test('the best prices last until their own connection is made anew, not another', async () => {
  const { connection, say, socket } = createFakeVenue();
  const bbo = followBbo(connection, 'BTC', () => {});
  await pass(0);
  const { events } = socket();
  say('bbo', { coin: 'BTC', time: 1, bbo: [{ px: '100', sz: '1' }, null] });
  connection.subscribe({ type: 'orderUpdates', user: '0xA' }, () => {});
  await pass(0);
  expect(bbo.current()?.bid?.price).toBe(100);
  events.closed();
  // Below the 3000 ms staleness limit, so the price's age alone would not blank it.
  await pass(2000);
  expect(bbo.current()).toBeNull();
  bbo.end();
});
