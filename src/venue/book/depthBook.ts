import type { VenueConnection } from '../connection/createConnection';
import { throttled } from '../connection/throttled';
import type { BookLevels } from '../l2/bookLevels';
import { createLive, type Live } from '../live';
import { applyBbo, mergeDepth } from './bookMerge';
import { BOOK_STREAM_WAIT_MS } from './displayBook';
import { COARSE_SIG_FIGS, fetchBothBooks } from './fetchAggBook';
import { followBbo } from './followBbo';
import type { SubscribeLiveBook } from './liveBooks';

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
    const changed = () => flush.push(undefined);

    function show() {
      const best = bbo.current();
      const near = fine && best ? applyBbo(fine, best) : fine;
      const book = near && coarse ? mergeDepth(near, coarse) : (coarse ?? near);
      if (book) publish(book);
    }

    async function readFirst() {
      if (fine && coarse) return;
      const books = await fetchBothBooks(connection, coin, { priority: 'essential' });
      if (ended) return;
      fine ??= books.fine;
      coarse ??= books.coarse;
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
    const firstRead = time.timeout(readFirst, fineStream.asked() ? BOOK_STREAM_WAIT_MS : 0);

    return () => {
      ended = true;
      time.clear(firstRead);
      flush.cancel();
      bbo.end();
      fineStream.off();
      coarseStream.off();
    };
  });
}
