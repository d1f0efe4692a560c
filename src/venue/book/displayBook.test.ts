/*
 * Follows the display book through its sources: the full stream, reads, the best price, the screen
 * gate and a book already held by another follower. `setUp` starts a book whose reads are answered
 * around a movable middle price, and `shown` sums up the picture in four numbers. Where a test
 * gives no priority, the full stream is not opened and the book lives on reads and plain messages.
 */
import { describe, expect, test, vi } from 'vitest';
import { createScreenGate } from '../screen/screenGate';
import { pass, stopClock } from '../testing/fakeTime';
import { createFakeVenue } from '../testing/fakeVenue';
import { createDisplayBook, type DisplayBookOptions } from './displayBook';
import { createLiveBooks } from './liveBooks';

stopClock();

const px = (price: number) => ({ px: String(price), sz: '1' });
/**
 * Levels step away from the best price by 1 on each side: `both(100, 101, 3)` gives bids 100, 99,
 * 98 and asks 101, 102, 103.
 */
const both = (bid: number, ask: number, count: number) => [
  Array.from({ length: count }, (_, step) => px(bid - step)),
  Array.from({ length: count }, (_, step) => px(ask + step)),
];

function setUp(options: DisplayBookOptions = {}) {
  let mid = 100;
  const venue = createFakeVenue({
    answer: ({ nSigFigs }) => ({ levels: both(mid, mid + 1, nSigFigs === 5 ? 20 : 40) }),
  });
  vi.stubGlobal('fetch', venue.fetch);
  const { connection } = venue;
  const book = createDisplayBook('BTC', {
    ...options,
    connection,
    ...createLiveBooks(connection),
    hold: null,
  });
  return {
    ...venue,
    book,
    end: book.start(),
    // Changes later answers only; the picture moves once the book reads again.
    moveTo(price: number) {
      mid = price;
    },
    /** Best bid and offer, and how many levels stand behind each. */
    shown() {
      const { bids, asks } = book.state.getState() ?? { bids: [], asks: [] };
      return [bids[0]?.price, asks[0]?.price, bids.length, asks.length];
    },
  };
}

test('the stream’s book is shown as far as it goes, without a read while it is live', async () => {
  const { shown, asked, sockets } = setUp({ priority: 'essential' });
  await pass(100);
  expect(shown()).toEqual([100, 101, 20, 20]);
  const reads = asked.length;
  // Several sockets may be open, so the one that asked for the full stream of this coin is picked
  // by what it sent. The closing brace right after the coin leaves out a subscription with further
  // fields.
  const main = sockets.find(({ sent }) => JSON.stringify(sent).includes('{"type":"l2","c":"BTC"}'));
  // A message each second keeps the stream live. Its 12 levels a side must stay 12, though the
  // reads before had brought 20.
  for (let second = 0; second < 5; second += 1) {
    main!.say('l2', { s: { coin: 'BTC', time: 1, levels: both(200, 201, 12) } });
    await pass(1000);
  }
  expect(shown()).toEqual([200, 201, 12, 12]);
  expect(asked).toHaveLength(reads);
});

test('once the streams are silent, fresh books are not cut back to an old best price', async () => {
  const { shown, say, moveTo } = setUp();
  await pass(100);
  say('bbo', { coin: 'BTC', bbo: [px(100), px(100.5)] });
  await pass(100);
  expect(shown()).toEqual([100, 100.5, 20, 20]);
  moveTo(101);
  // No further best price arrives in this time. Were the old ask of 100.5 still laid over the new
  // book, it would cut away the bid of 101.
  await pass(5000);
  expect(shown()).toEqual([101, 102, 20, 20]);
});

test('a side that the best price has shortened is filled up beyond its end', async () => {
  const { shown, say, book } = setUp();
  await pass(100);
  // This bid crosses the asks from 101 to 110, so the side now begins at 111 and has to be
  // continued from further out.
  say('bbo', { coin: 'BTC', bbo: [px(110.5), px(111)] });
  await pass(20);
  expect(shown()).toEqual([110.5, 111, 20, 20]);
  const asks = book.state.getState()!.asks.map(({ price }) => price);
  // Filling from several books must neither mix up the order nor repeat a price.
  expect(asks).toEqual([...asks].sort((one, other) => one - other));
  expect(new Set(asks).size).toBe(20);
});

describe('while its screen is elsewhere', () => {
  test('the book costs no stream and no reads', async () => {
    const active = createScreenGate(true);
    const { asked, sockets } = setUp({ active, priority: 'essential' });
    await pass(100);
    active.set(false);
    // The periodic check closes the streams, not the change of the gate, so it needs time to run
    // before the reads are counted.
    await pass(1500);
    const reads = asked.length;
    await pass(5000);
    expect(asked).toHaveLength(reads);
    const frames = sockets.flatMap(({ sent }) => sent).filter((frame) => 'subscription' in frame);
    const l2 = frames.filter(
      ({ subscription }) => (subscription as { type: string }).type === 'l2',
    );
    // Two streams were opened, the full one and the coarse one, and each was given up once.
    // Sorting leaves their order open.
    expect(l2.map(({ method }) => method).sort()).toEqual([
      'subscribe',
      'subscribe',
      'unsubscribe',
      'unsubscribe',
    ]);
    active.set(true);
    // The return itself causes the read; no time passes in which the periodic check could do it.
    await pass(0);
    expect(asked.length).toBeGreaterThan(reads);
  });
});

test('a book that is followed already stands in the first picture, and stays there', async () => {
  const { connection, say } = createFakeVenue();
  const books = createLiveBooks(connection);
  const needs = { ...books, connection, hold: null, priority: 'essential' } as const;
  expect(createDisplayBook('BTC', needs).state.getState()).toBeNull();
  // Another follower makes the book known. Before that there was nothing to peek at, hence the
  // null above.
  books.subscribeLiveBook('BTC', null, () => {});
  await pass(0);
  say('l2', { s: { coin: 'BTC', time: 1, levels: both(100, 101, 20) } });

  const book = createDisplayBook('BTC', needs);
  expect(book.state.getState()?.bids[0]?.price).toBe(100);
  // Starting must not blank the picture that the book was created with.
  book.start();
  expect(book.state.getState()?.bids[0]?.price).toBe(100);
});
