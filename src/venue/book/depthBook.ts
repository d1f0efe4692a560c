/*
 * Builds one deep book out of a fine book, a coarse book and the best bid and offer. Streams,
 * reads and the best price only store their part and ask for a flush; `show` then combines
 * whatever is there. Reads fill in for a part whose stream is not live.
 */
import type { VenueConnection } from '../connection/createConnection';
import type { BookLevels } from '../l2/bookLevels';
import { createLive, type Live } from '../live';
import { throttled } from '../screen/throttled';
import { applyBbo, mergeDepth } from './bookMerge';
import { COARSE_SIG_FIGS, fetchBothBooks } from './fetchAggBook';
import { followBbo } from './followBbo';
import type { SubscribeLiveBook } from './liveBooks';
import { readWhileSilent } from './readWhileSilent';

const DEPTH_FLUSH_MS = 400;

interface DepthBookNeeds {
  connection: VenueConnection;
  subscribeLiveBook: SubscribeLiveBook;
}

/** A deep book: near levels in full detail, farther ones at a coarser grain. */
export function createDepthBook(
  coin: string,
  { connection, subscribeLiveBook }: DepthBookNeeds,
): Live<BookLevels | null> {
  const { time } = connection;

  return createLive<BookLevels | null>(coin, null, (publish) => {
    let fine: BookLevels | null = null;
    let coarse: BookLevels | null = null;
    let ended = false;
    const flush = throttled(time, show, DEPTH_FLUSH_MS);
    // The throttle carries no value, since `show` looks up the latest parts when it runs.
    const changed = () => flush.push(undefined);

    function show() {
      const best = bbo.current();
      const near = fine && best ? applyBbo(fine, best) : fine;
      // With only one of the two books at hand, that one is shown alone; with neither, nothing is
      // published.
      const book = near && coarse ? mergeDepth(near, coarse) : (coarse ?? near);
      if (book) publish(book);
    }

    async function read() {
      const books = await fetchBothBooks(connection, coin, { priority: 'essential', poll: true });
      if (ended) return;
      // Each half is judged by its own stream, after the wait: a live stream's book is not
      // overwritten by an answer, and a half that the read lacks keeps its former book.
      if (!fineStream.live()) fine = books.fine ?? fine;
      if (!coarseStream.live()) coarse = books.coarse ?? coarse;
      changed();
    }

    const bbo = followBbo(connection, coin, changed);
    const fineStream = subscribeLiveBook(coin, null, (book) => {
      fine = book;
      changed();
    });
    const coarseStream = subscribeLiveBook(coin, COARSE_SIG_FIGS, (book) => {
      coarse = book;
      changed();
    });
    // The coarse book may rightly be silent for long: it changes little.
    const live = () => fineStream.live() && coarse !== null;
    // Only `live` is replaced here. Reads therefore go on beside a live fine stream until a first
    // coarse book is held.
    const endReads = readWhileSilent(connection, { ...fineStream, live }, read);

    return () => {
      // Set first, so that a read still under way changes nothing when it returns.
      ended = true;
      endReads();
      flush.cancel();
      bbo.end();
      fineStream.off();
      coarseStream.off();
    };
  });
}
