/*
 * Runs the rounded and the deep book through the same story: a stream that speaks once, falls
 * silent, and is then replaced by reads.
 */
import { expect, test, vi } from 'vitest';
import { pass, stopClock } from '../testing/fakeTime';
import { createFakeVenue } from '../testing/fakeVenue';
import { createAggBook } from './aggBook';
import { createDepthBook } from './depthBook';
import { createLiveBooks } from './liveBooks';

stopClock();

const levels = (bid: number) => [
  [{ px: String(bid), sz: '1' }],
  [{ px: String(bid + 1), sz: '1' }],
];

test.each([
  ['rounded', 'aggBook'],
  ['deep', 'depthBook'],
] as const)('a %s book does not stand still with its stream', async (_, kind) => {
  // The answer reads this variable at each request, so a later change shows up in later reads
  // only.
  let bid = 101;
  const venue = createFakeVenue({ answer: () => ({ levels: levels(bid) }) });
  vi.stubGlobal('fetch', venue.fetch);
  const { connection, asked, sockets } = venue;
  const needs = { connection, ...createLiveBooks(connection), hold: null };
  const book = kind === 'aggBook' ? createAggBook('BTC', 3, needs) : createDepthBook('BTC', needs);
  const end = book.start();
  const shown = () => book.state.getState()?.bids[0]?.price;
  await pass(0);
  const reads = asked.length;
  sockets.forEach(({ say }) => say('l2', { s: { coin: 'BTC', time: 1, levels: levels(100) } }));
  await pass(2500);
  // The 100 came by stream, while a read would have brought 101. So the stream won, and no read
  // was made in these 2.5 seconds.
  expect([shown(), asked.length]).toEqual([100, reads]);

  bid = 110;
  await pass(2500);
  expect(shown()).toBe(110);
  end();
  const readsInAll = asked.length;
  // An ended book must leave no timer behind that goes on asking.
  await pass(5000);
  expect(asked).toHaveLength(readsInAll);
});
