/*
 * Keeps a rounded book current from its stream, and from polled reads while that stream is silent.
 * Both sources push into one throttle, which the `hold` gate governs, and the throttle publishes
 * to the live state.
 */
import type { VenueConnection } from '../connection/createConnection';
import type { BookLevels } from '../l2/bookLevels';
import { createLive, type Live } from '../live';
import { isHeld, type ScreenGate } from '../screen/screenGate';
import { throttled } from '../screen/throttled';
import { fetchAggBook } from './fetchAggBook';
import type { SubscribeLiveBook } from './liveBooks';
import { readWhileSilent } from './readWhileSilent';

interface AggBookNeeds {
  connection: VenueConnection;
  subscribeLiveBook: SubscribeLiveBook;
  hold: ScreenGate | null;
}

/** The book with its prices rounded to so many figures. */
export function createAggBook(
  coin: string,
  nSigFigs: number,
  { connection, subscribeLiveBook, hold }: AggBookNeeds,
): Live<BookLevels | null> {
  const { time } = connection;

  return createLive<BookLevels | null>(coin, null, (publish) => {
    const push = throttled<BookLevels>(time, publish, 0, hold);
    const stream = subscribeLiveBook(coin, nSigFigs, push.push);
    let ended = false;

    async function read() {
      if (isHeld(hold)) return;
      const options = { priority: 'essential', poll: true } as const;
      // A failed read becomes null, so the book shown before stays.
      const book = await fetchAggBook(connection, coin, nSigFigs, options).catch(() => null);
      // The answer may arrive after the end, or after the stream has come alive. Pushing it then
      // would publish to an ended book or lay an older one over the stream's.
      if (book && !ended && !stream.live()) push.push(book);
    }
    const endReads = readWhileSilent(connection, stream, read);

    return () => {
      ended = true;
      endReads();
      push.cancel();
      stream.off();
    };
  });
}
