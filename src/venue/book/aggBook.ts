import type { VenueConnection } from '../connection/createConnection';
import { throttled } from '../connection/throttled';
import type { BookLevels } from '../l2/bookLevels';
import { createLive, type Live } from '../live';
import type { ScreenGate } from '../screen/screenGate';
import { BOOK_STREAM_WAIT_MS } from './displayBook';
import { fetchAggBook } from './fetchAggBook';
import type { SubscribeLiveBook } from './liveBooks';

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

    async function readFirst() {
      if (stream.live()) return;
      const book = await fetchAggBook(connection, coin, nSigFigs, { priority: 'essential' }).catch(
        () => null,
      );
      if (book && !ended && !stream.live()) push.push(book);
    }
    const firstRead = time.timeout(readFirst, stream.asked() ? BOOK_STREAM_WAIT_MS : 0);

    return () => {
      ended = true;
      time.clear(firstRead);
      push.cancel();
      stream.off();
    };
  });
}
