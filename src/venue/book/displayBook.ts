/*
 * Shows up to 20 levels a side, from the full stream while it is live and otherwise from reads and
 * plain `l2Book` messages. Each source stores its book and calls `show`, which lays the best price
 * over it, fills a side that has become short and pushes the result through the `hold` gate. A
 * periodic check opens and closes the streams with the screen's focus and reads while they are not
 * live. All of this state belongs to one `follow` and ends with it.
 */
import type { VenueConnection } from '../connection/createConnection';
import type { TimerId } from '../connection/time';
import type { BookLevel, BookLevels } from '../l2/bookLevels';
import { createLive, type Live } from '../live';
import { isHeld, type ScreenGate } from '../screen/screenGate';
import { throttled } from '../screen/throttled';
import { parseBookLevels, type Bbo } from './bookAnswers';
import { applyBbo } from './bookMerge';
import { COARSE_SIG_FIGS, fetchBothBooks } from './fetchAggBook';
import { followBbo } from './followBbo';
import type { LiveBookStream, LiveBooks } from './liveBooks';
import { BOOK_CHECK_EVERY_MS, BOOK_STREAM_WAIT_MS } from './readWhileSilent';

/** Levels a side. */
const DISPLAY_DEPTH = 20;
const SHORT_BOOK_READ_SPACING_MS = 400;

export interface DisplayBookOptions {
  /** The screen's focus. While it is elsewhere, the full stream is closed and nothing is read. */
  active?: ScreenGate | null;
  /** With it the full stream of the book is held. */
  priority?: 'essential';
}

interface DisplayBookNeeds extends DisplayBookOptions, LiveBooks {
  connection: VenueConnection;
  hold: ScreenGate | null;
}

/** The book beside an order form: from its full stream, and from reads while that is not live. */
export function createDisplayBook(coin: string, needs: DisplayBookNeeds): Live<BookLevels | null> {
  const { connection, subscribeLiveBook, peekLiveBook, active, priority, hold } = needs;
  const { time, subscribe, onLaneOpen, isAppActive } = connection;

  const follow = (publish: (book: BookLevels) => void) => {
    let fine: BookLevels | null = null;
    let coarse: BookLevels | null = null;
    // The last picture, kept because the next one may borrow its farther levels.
    let shown: BookLevels | null = null;
    let streams: { fine: LiveBookStream; coarse: LiveBookStream } | null = null;
    // Set while a read is under way, so that there is only one at a time and the end can abort it.
    let reading: AbortController | null = null;
    let shortReadAt = -Infinity;
    let streamWait: TimerId | null = null;
    const push = throttled<BookLevels>(time, publish, 0, hold);

    const isLive = () => streams?.fine.live() ?? false;

    function show() {
      if (!fine) return;
      const best = bbo.current();
      const book = best ? applyBbo(fine, best) : fine;
      // Say the live book has 20 bids and a lower ask removes 5: `fine` is not short, so the side
      // is filled up again. A live book of 12 bids stays at 12.
      const live = isLive();
      // A live book that ends early is a short market, not a book with something missing.
      const lacksBids = book.bids.length < DISPLAY_DEPTH && !(live && isShort(fine.bids));
      const lacksAsks = book.asks.length < DISPLAY_DEPTH && !(live && isShort(fine.asks));
      if ((lacksBids || lacksAsks) && best && !live) readShortBook();
      shown = {
        bids: lacksBids ? filledBids(book.bids, shown, coarse, best) : top(book.bids),
        asks: lacksAsks ? filledAsks(book.asks, shown, coarse, best) : top(book.asks),
      };
      push.push(shown);
    }

    function readShortBook() {
      // `show` asks for this read and the read ends in `show`, so without the spacing a side that
      // stays short would read without pause.
      if (time.now() - shortReadAt <= SHORT_BOOK_READ_SPACING_MS) return;
      shortReadAt = time.now();
      void read(true);
    }

    async function read(poll: boolean) {
      // The gate stops polled reads only; the first read after the start goes out even while the
      // screen is elsewhere.
      if (reading || !isAppActive() || (poll && isHeld(active))) return;
      const own = new AbortController();
      reading = own;
      const books = await fetchBothBooks(connection, coin, {
        signal: own.signal,
        ...(priority && { priority, poll }),
      });
      // After an abort nothing may be touched, as the book has ended.
      if (own.signal.aborted) return;
      reading = null;
      // The stream may have come alive during the read, and its book is then the newer one.
      if (isLive() || (!books.fine && !books.coarse)) return;
      fine = books.fine ?? fine;
      coarse = books.coarse ?? coarse;
      show();
    }

    function openStreams() {
      if (!priority || streams || isHeld(active)) return;
      const fineStream = subscribeLiveBook(coin, null, (book) => {
        fine = book;
        // A book handed over while the streams are still being opened is only stored. `isLive`
        // would answer false at that point, and the `show` below draws it once both are in place.
        if (streams) show();
      });
      const coarseStream = subscribeLiveBook(coin, COARSE_SIG_FIGS, (book) => {
        // Not drawn by itself: the coarse book only serves to fill a side at the next `show`.
        coarse = book;
      });
      streams = { fine: fineStream, coarse: coarseStream };
      show();
    }

    function closeStreams() {
      streams?.fine.off();
      streams?.coarse.off();
      streams = null;
    }

    /** Reads at once where no stream can be expected to answer first. */
    function ask(poll: boolean) {
      if (isLive()) return;
      // Without open streams this is true as well, so a book without priority reads at once.
      if (!streams?.fine.asked()) return void read(poll);
      streamWait ??= time.timeout(() => {
        streamWait = null;
        if (!isLive()) void read(poll);
      }, BOOK_STREAM_WAIT_MS);
    }

    const bbo = followBbo(connection, coin, show);
    const endings = [
      bbo.end,
      subscribe({ type: 'l2Book', coin }, (data) => {
        // While the full stream is live, these messages are ignored and not even parsed.
        const book = isLive() ? null : parseBookLevels(data);
        if (!book) return;
        fine = book;
        show();
      }),
      onLaneOpen(() => (priority ? ask(true) : void read(true))),
      active?.subscribe(() => {
        // Before `ask`, which decides by the streams whether to wait or to read.
        openStreams();
        ask(true);
      }),
    ];
    // The only place that closes the streams while the book goes on. They are opened again here
    // too, should the gate's own notice not have done it.
    const check = time.interval(() => {
      if (isHeld(active)) return closeStreams();
      openStreams();
      if (!isLive()) void read(true);
    }, BOOK_CHECK_EVERY_MS);
    openStreams();
    // A book that was known before stays in the picture.
    if (shown) publish(shown);
    ask(false);

    return () => {
      // Aborted first, so that an answer still on its way finds its signal aborted and stops.
      reading?.abort();
      closeStreams();
      time.clear(streamWait);
      time.clear(check);
      endings.forEach((end) => end?.());
      push.cancel();
    };
  };

  // Only a book with priority looks for one that is already held; it becomes the state before
  // `start` is called.
  const known = priority ? peekLiveBook(coin) : null;
  return createLive<BookLevels | null>(
    coin,
    null,
    follow,
    known && { bids: top(known.bids), asks: top(known.asks) },
  );
}

const isShort = (side: readonly BookLevel[]) => side.length < DISPLAY_DEPTH;

const top = (side: readonly BookLevel[]) => (isShort(side) ? side : side.slice(0, DISPLAY_DEPTH));

function filledBids(
  bids: readonly BookLevel[],
  shown: BookLevels | null,
  coarse: BookLevels | null,
  bbo: Bbo | null,
) {
  const isBeyond = (price: number, last: number) => price < last;
  // Without an ask nothing can be crossed, so each coarse bid passes.
  const askPrice = bbo?.ask?.price ?? Infinity;
  const uncrossed = coarse?.bids.filter(({ price }) => price < askPrice);
  // The last picture comes first, as it may hold finer levels; the coarse book continues from
  // wherever that ends.
  return filled(filled(bids, shown?.bids, isBeyond), uncrossed, isBeyond);
}

function filledAsks(
  asks: readonly BookLevel[],
  shown: BookLevels | null,
  coarse: BookLevels | null,
  bbo: Bbo | null,
) {
  const isBeyond = (price: number, last: number) => price > last;
  // Prices are above 0, so without a bid each coarse ask passes.
  const bidPrice = bbo?.bid?.price ?? 0;
  const uncrossed = coarse?.asks.filter(({ price }) => price > bidPrice);
  return filled(filled(asks, shown?.asks, isBeyond), uncrossed, isBeyond);
}

/** The side, continued to its full depth with what another book has beyond its end. */
function filled(
  side: readonly BookLevel[],
  further: readonly BookLevel[] = [],
  isBeyond: (price: number, last: number) => boolean,
): readonly BookLevel[] {
  const last = side.at(-1)?.price;
  // Bids that end at 98, continued from 99, 98, 97, 96, gain only 97 and 96, which keeps the order
  // and repeats nothing. An empty side takes everything.
  const beyond = further.filter(({ price }) => last === undefined || isBeyond(price, last));
  return [...side, ...beyond].slice(0, DISPLAY_DEPTH);
}
