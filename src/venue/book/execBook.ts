import { createListeners } from '@/lib/listeners';
import type { VenueConnection } from '../connection/createConnection';
import type { TimerId } from '../connection/time';
import type { BookLevel } from '../l2/bookLevels';
import { postMarketInfo } from '../marketInfo';
import { parseBbo, parseBookLevels, venueTimeOf, type Bbo } from './bookAnswers';

interface Stamped {
  /** When it was received, or for a read: when it was asked. Milliseconds since the epoch. */
  readonly at: number;
  /** The venue's own time, where it names one. */
  readonly venueTime: number | null;
}

/** What an order form prices an order by at the moment of a tap. */
export interface ExecBook {
  readonly top: (Bbo & Stamped) | null;
  readonly ladder:
    ({ readonly bids: readonly BookLevel[]; readonly asks: readonly BookLevel[] } & Stamped) | null;
}

/** Always the latest book, without a new drawing for each change. */
export interface ExecBookRef {
  readonly current: ExecBook;
  /** Told of changes, at most every 250 ms. Answers the removal. */
  subscribe(listener: () => void): () => void;
}

export interface FollowingExecBook extends ExecBookRef {
  /** Follows the coin from now on; answers what ends it and empties the book. */
  follow(coin: string): () => void;
}

const EMPTY: ExecBook = { top: null, ladder: null };
const LADDER_READ_EVERY_MS = 1500;
const NOTICE_SPACING_MS = 250;

export function createExecBook(connection: VenueConnection): FollowingExecBook {
  const { time } = connection;
  const { subscribe, tell } = createListeners();
  let current = EMPTY;

  function follow(coin: string) {
    let ended = false;
    let toldAt = -Infinity;
    let notice: TimerId | null = null;

    function update(book: ExecBook) {
      current = book;
      const waitMs = toldAt + NOTICE_SPACING_MS - time.now();
      if (waitMs > 0) {
        // Longer only where the phone's clock was set back.
        notice ??= time.timeout(tellNow, Math.min(waitMs, NOTICE_SPACING_MS));
      } else {
        tellNow();
      }
    }

    function tellNow() {
      time.clear(notice);
      notice = null;
      toldAt = time.now();
      tell();
    }

    function takeLadder(data: unknown, at: number) {
      const levels = parseBookLevels(data);
      const venueTime = venueTimeOf(data);
      if (ended || !levels || !execPayloadSupersedes(current.ladder, venueTime)) return;
      update(reconcileExecBook({ ...current, ladder: { ...levels, at, venueTime } }));
    }

    function readLadder() {
      const at = time.now();
      postMarketInfo(connection, coin, { type: 'l2Book', coin }).then(
        (answer) => takeLadder(answer, at),
        () => {}, // the next read is due in a moment
      );
    }

    const endLadder = connection.subscribe({ type: 'l2Book', coin }, (data) =>
      takeLadder(data, time.now()),
    );
    const endTop = connection.subscribe({ type: 'bbo', coin }, (data) => {
      const bbo = parseBbo(data);
      const venueTime = venueTimeOf(data);
      if (!bbo || !execPayloadSupersedes(current.top, venueTime)) return;
      update(reconcileExecBook({ ...current, top: { ...bbo, at: time.now(), venueTime } }));
    });
    const reading = time.interval(readLadder, LADDER_READ_EVERY_MS);
    readLadder();

    return () => {
      ended = true;
      endLadder();
      endTop();
      time.clear(reading);
      time.clear(notice);
      current = EMPTY;
      tell();
    };
  }

  return {
    get current() {
      return current;
    },
    subscribe,
    follow,
  };
}

/** Messages and answers may overtake each other: the venue's time decides which is newer. */
export function execPayloadSupersedes(held: Stamped | null, venueTime: number | null): boolean {
  if (!held) return true;
  if (venueTime === null) return false;
  return held.venueTime === null || venueTime >= held.venueTime;
}

/** A side that the newer half knows to be empty is empty in the other one too. */
export function reconcileExecBook(book: ExecBook): ExecBook {
  const { top, ladder } = book;
  if (!top || !ladder) return book;
  const topTime = top.venueTime ?? -Infinity;
  const ladderTime = ladder.venueTime ?? -Infinity;
  if (top.venueTime !== null && topTime >= ladderTime) {
    const bids = top.bid ? ladder.bids : none(ladder.bids);
    const asks = top.ask ? ladder.asks : none(ladder.asks);
    if (bids === ladder.bids && asks === ladder.asks) return book;
    return { top, ladder: { ...ladder, bids, asks } };
  }
  if (ladderTime > topTime) {
    const bid = ladder.bids.length > 0 ? top.bid : null;
    const ask = ladder.asks.length > 0 ? top.ask : null;
    if (bid === top.bid && ask === top.ask) return book;
    return { top: { ...top, bid, ask }, ladder };
  }
  return book;
}

const none = (side: readonly BookLevel[]) => (side.length === 0 ? side : []);
