import type { VenueConnection } from '../connection/createConnection';
import { L2_NEW_SOCKET, L2_UNREADABLE, type L2Event } from '../connection/lane';
import type { TimerId } from '../connection/time';
import type { BookLevels } from '../l2/bookLevels';
import { applyL2Diff } from '../l2/frame';

/** A book whose connection was silent for longer is no longer called live. */
const BOOK_STALL_MS = 3000;
const RESUBSCRIBE_SPACING_MS = 5000;

export interface LiveBookStream {
  off(): void;
  /** The book is known and its connection is alive. */
  live(): boolean;
  /** The connection is alive: without a book yet, one can be expected soon. */
  asked(): boolean;
}

/** All listeners get the same book. Nobody changes it. */
export type SubscribeLiveBook = (
  coin: string,
  nSigFigs: number | null,
  listener: (book: BookLevels) => void,
) => LiveBookStream;

export interface LiveBooks {
  subscribeLiveBook: SubscribeLiveBook;
  /** The full book that somebody already listens to; null without one, or without a live one. */
  peekLiveBook(coin: string): BookLevels | null;
}

interface LiveBook {
  book: BookLevels | null;
  readonly listeners: Set<(book: BookLevels) => void>;
  isHeard(): boolean;
  end(): void;
}

/** One full order book per coin and grain, kept from its stream and shared by all who show it. */
export function createLiveBooks(connection: VenueConnection): LiveBooks {
  const books = new Map<string, LiveBook>();
  const keyOf = (coin: string, nSigFigs: number | null) => `${coin}|${nSigFigs ?? ''}`;

  const subscribeLiveBook: SubscribeLiveBook = (coin, nSigFigs, listener) => {
    const key = keyOf(coin, nSigFigs);
    const known = books.get(key);
    const held = known ?? openLiveBook(connection, coin, nSigFigs);
    books.set(key, held);
    held.listeners.add(listener);
    if (held.book) listener(held.book);
    return {
      off() {
        if (!held.listeners.delete(listener) || held.listeners.size > 0) return;
        books.delete(key);
        held.end();
      },
      live: () => held.book !== null && held.isHeard(),
      asked: held.isHeard,
    };
  };

  return {
    subscribeLiveBook,
    peekLiveBook(coin) {
      const held = books.get(keyOf(coin, null));
      return held?.isHeard() ? held.book : null;
    },
  };
}

function openLiveBook(
  { time, subscribe, laneFor }: VenueConnection,
  coin: string,
  nSigFigs: number | null,
): LiveBook {
  const subscription = { type: 'l2' as const, coin, nSigFigs: nSigFigs ?? undefined };
  let askedAt = 0;
  let unsubscribe = () => {};
  let reopenTimer: TimerId | null = null;
  const held: LiveBook = {
    book: null,
    listeners: new Set(),
    isHeard: () => laneFor(subscription).silentMs() < BOOK_STALL_MS,
    end() {
      time.clear(reopenTimer);
      unsubscribe();
    },
  };

  function open() {
    askedAt = time.now();
    unsubscribe = subscribe(subscription, (event) => received(event as L2Event));
  }

  /** The venue answers a new subscription with the whole book. */
  function reopenSoon() {
    const dueIn = Math.max(0, askedAt + RESUBSCRIBE_SPACING_MS - time.now());
    reopenTimer ??= time.timeout(() => {
      reopenTimer = null;
      unsubscribe();
      open();
    }, dueIn);
  }

  function received(event: L2Event) {
    if (event === L2_NEW_SOCKET || event === L2_UNREADABLE) {
      held.book = null;
      if (event === L2_UNREADABLE) reopenSoon();
      return;
    }
    if (event.kind === 'snapshot') {
      held.book = event.book;
    } else {
      if (!held.book) return;
      held.book = applyL2Diff(held.book, event);
      if (!held.book) return reopenSoon();
    }
    const book = frozenInDevelopment(held.book);
    for (const listener of [...held.listeners]) listener(book);
  }

  open();
  return held;
}

/** Whoever sorts or cuts a shared book in place is told so while they write it. */
function frozenInDevelopment(book: BookLevels): BookLevels {
  if (typeof __DEV__ !== 'undefined' && __DEV__) {
    Object.freeze(book.bids);
    Object.freeze(book.asks);
    Object.freeze(book);
  }
  return book;
}
