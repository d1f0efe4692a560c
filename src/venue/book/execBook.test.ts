/*
 * Checks the two rules by which the order book decides between newer and older data, first alone
 * and then at work in a followed book with streams, reads and notices.
 */
import { describe, expect, test, vi } from 'vitest';
import { NOON, pass, stopClock } from '../testing/fakeTime';
import { createFakeVenue } from '../testing/fakeVenue';
import { createExecBook, execPayloadSupersedes, reconcileExecBook } from './execBook';

const level = { price: 100, size: 1 };
const stamped = (venueTime: number | null) => ({ at: 0, venueTime });

// Undefined stands for nothing held yet, null for a payload without a venue time. Equal times
// count, so a repeated message is taken.
test.each([
  [undefined, null, true],
  [900, null, false],
  [null, 1000, true],
  [1000, 1000, true],
  [1000, 999, false],
])('after one of %s, a payload of %s counts: %s', (held, next, counts) => {
  expect(execPayloadSupersedes(held === undefined ? null : stamped(held), next)).toBe(counts);
});

describe('a side that is empty for the newer half is empty for both', () => {
  // The columns are the time of the top, the time of the ladder, the asks left and whether the bid
  // stays. The halves contradict each other on both sides, so the newer one empties a side of the
  // older. At equal times the top wins; with no times at all both stay as they are.
  test.each([
    ['the top', 1000, 1000, 0, true],
    ['the top alone has a time', 1000, null, 0, true],
    ['the ladder', 999, 1000, 1, false],
    ['neither has a time', null, null, 1, true],
  ])('%s is newer', (_, topTime, ladderTime, asks, hasBid) => {
    const book = reconcileExecBook({
      top: { bid: level, ask: null, ...stamped(topTime) },
      ladder: { bids: [], asks: [level], ...stamped(ladderTime) },
    });
    expect(book.ladder!.asks).toHaveLength(asks);
    expect(book.top!.bid !== null).toBe(hasBid);
  });
});

describe('the book that orders are priced by', () => {
  stopClock();

  test('follows streams and reads, tells in steps, and is empty once it ends', async () => {
    const px = (price: number) => ({ px: String(price), sz: '1' });
    const venue = createFakeVenue({
      answer: () => ({ time: 10, levels: [[px(99)], [px(101)]] }),
    });
    vi.stubGlobal('fetch', venue.fetch);
    const book = createExecBook(venue.connection);
    const told = vi.fn();
    book.subscribe(told);

    const end = book.follow('BTC');
    await pass(0);
    // `at` is the moment when the read was asked, which is why it equals the start.
    expect(book.current.ladder).toMatchObject({ at: NOON, venueTime: 10, bids: [{ price: 99 }] });
    // Older than the ladder's time of 10, so it is dropped and tells nobody.
    venue.say('l2Book', { coin: 'BTC', time: 9, levels: [[px(1)], [px(2)]] });
    venue.say('bbo', { coin: 'BTC', time: 11, bbo: [px(100), null] });
    expect(book.current).toMatchObject({ top: { bid: { price: 100 } }, ladder: { asks: [] } });
    // The first ladder was told at once. The best price followed within 250 ms, so it is in
    // `current` already while its notice still waits.
    expect(told).toHaveBeenCalledTimes(1);
    await pass(250);
    expect(told).toHaveBeenCalledTimes(2);

    end();
    expect(book.current).toEqual({ top: null, ladder: null });
    // The end is told immediately, without regard to the spacing.
    expect(told).toHaveBeenCalledTimes(3);
  });
});
