/*
 * Plays stream frames into `createLiveBooks` through a fake venue and checks what listeners
 * receive, when a book counts as live, and how often the venue is asked for it. Timers run on the
 * stopped clock, so each `pass` decides exactly which deadlines are reached.
 */
import { expect, test } from 'vitest';
import { pass, stopClock } from '../testing/fakeTime';
import { createFakeVenue } from '../testing/fakeVenue';
import { createLiveBooks } from './liveBooks';

stopClock();

const snapshot = (bid: string) => ({
  s: { coin: 'BTC', time: 1, levels: [[{ px: bid, sz: '1' }], []] },
});
const diff = (bid: string, gone: number[]) => ({
  u: { c: 'BTC', t: 2, l: [[{ p: bid, s: '1' }], []], r: [gone, []] },
});

function setUp() {
  const venue = createFakeVenue();
  const { subscribeLiveBook } = createLiveBooks(venue.connection);
  const seen: number[] = [];
  const hold = subscribeLiveBook('BTC', null, ({ bids }) => seen.push(bids[0]!.price));
  return { ...venue, subscribeLiveBook, seen, hold };
}

test('one stream keeps the book of all who show it', async () => {
  const { say, subscribed, subscribeLiveBook, seen, hold } = setUp();
  await pass(0);
  expect(hold.live()).toBe(false);
  // A diff without a snapshot before it has nothing to apply to and reaches no listener.
  say('l2', diff('99', []));
  say('l2', snapshot('100'));
  // Removes the level at index 0, the 100, so 101 is the one bid left.
  say('l2', diff('101', [0]));
  expect(seen).toEqual([100, 101]);
  expect(hold.live()).toBe(true);

  let second: unknown;
  subscribeLiveBook('BTC', null, (book) => {
    second = book;
  });
  expect(second).toEqual({ bids: [{ price: 101, size: 1 }], asks: [] });
  expect(subscribed('l2')).toHaveLength(1);
  expect(() => (second as { bids: unknown[] }).bids.push(1)).toThrow(TypeError);

  // Live needs silence under 3000 ms, so exactly 3000 already ends it.
  await pass(3000);
  expect(hold.live()).toBe(false);
});

test.each([
  ['that cannot be read', 'no frame'],
  ['that does not fit', diff('99', [7])],
])('a frame %s costs the book, which is asked for anew', async (_, frame) => {
  const { say, subscribed, seen, hold } = setUp();
  await pass(0);
  say('l2', snapshot('100'));
  say('l2', frame);
  // The repeat must not start a second timer: one new subscription follows, 5000 ms after the
  // first was asked for.
  say('l2', frame);
  expect(hold.live()).toBe(false);
  await pass(4999);
  expect(subscribed('l2')).toHaveLength(1);
  await pass(1);
  expect(subscribed('l2')).toHaveLength(2);
  say('l2', snapshot('102'));
  expect(seen).toEqual([100, 102]);
  expect(hold.live()).toBe(true);
});

test('the stream ends with its last listener, also while it is about to be asked anew', async () => {
  const { say, socket, subscribed, hold } = setUp();
  await pass(0);
  say('l2', 'no frame');
  // Leaving clears the pending timer; otherwise a stream without listeners would open at 5000 ms.
  hold.off();
  await pass(6000);
  expect(socket().sent.at(-1)).toMatchObject({ method: 'unsubscribe' });
  expect(subscribed('l2')).toHaveLength(1);
});
