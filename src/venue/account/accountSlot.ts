import type { TimerId, VenueTime } from '../connection/time';
import {
  areTogether,
  isSameReading,
  pairedHistory,
  type AccountHistory,
  type AccountSnapshot,
  type SnapshotParts,
} from './accountSnapshot';
import type { AccountMode } from './mode/accountMode';
import type { PortfolioWindows } from './portfolio';
import { createRepeatedRead, type ReadCause } from './repeatedRead';

/** While a history exists it is read again on every third tick. */
const ACCOUNT_HISTORY_EVERY_TICKS = 3;
/** Longest wait of a new snapshot for the history that is being read beside it. */
const ACCOUNT_HISTORY_JOIN_MS = 800;
/** Waits between the tries for a first history. */
const PORTFOLIO_COLD_RETRY_MS = [2000, 4000, 8000, 10_000];
/** Events ask for the history no more often than this. */
const PORTFOLIO_EVENT_WINDOW_MS = 2000;

/** What all readers of one wallet have in common. */
export interface AccountSlot {
  account: AccountSnapshot | null;
  history: AccountHistory | null;
  /** There is no history, because it could not be read. */
  historyFailed: boolean;
  /** Why the last read of the history failed. */
  historyError: unknown;
}

export const EMPTY_ACCOUNT_SLOT: AccountSlot = {
  account: null,
  history: null,
  historyFailed: false,
  historyError: null,
};

export interface SlotKeeper {
  current(): AccountSlot;
  /** Takes what the reads give together now. Answers whether `onChange` was told. */
  offer(offer: {
    mode: AccountMode;
    lanes: readonly string[];
    parts: SnapshotParts | 'wait' | 'none';
    /** A read behind them failed. */
    stale: boolean;
  }): boolean;
  /** Reads the history where that is due. `ticks` counts the regular ones. */
  tick(cause: ReadCause, ticks: number): void;
  end(): void;
}

interface SlotNeeds {
  /** In lower case. */
  wallet: string;
  time: VenueTime;
  fetchPortfolio(): Promise<PortfolioWindows>;
  onChange(): void;
}

/**
 * Keeps the last snapshot and the history of a wallet. Both are published together when they were
 * asked for together: what was earned today is counted from one to the other.
 */
export function createAccountSlot({
  wallet,
  time,
  fetchPortfolio,
  onChange,
}: SlotNeeds): SlotKeeper {
  let slot = EMPTY_ACCOUNT_SLOT;
  let seq = 0;
  /** A new snapshot that waits for its history. */
  let held: AccountSnapshot | null = null;
  let joinTimer: TimerId | null = null;

  function publish(changes: Partial<AccountSlot> = {}): true {
    const next = { ...slot, account: held ?? slot.account, ...changes };
    slot = { ...next, history: pairedHistory(next.history, next.account) };
    held = null;
    time.clear(joinTimer);
    joinTimer = null;
    onChange();
    return true;
  }

  function markStale(snapshot: AccountSnapshot, stale: boolean): boolean {
    if (snapshot.stale === stale) return false;
    const marked = { ...snapshot, stale };
    if (!held) return publish({ account: marked });
    held = marked;
    return false;
  }

  const history = createRepeatedRead({
    time,
    read: fetchPortfolio,
    retryWaitsMs: PORTFOLIO_COLD_RETRY_MS,
    mayRetry: () => slot.history === null,
    onAnswer(portfolio, asked) {
      const read = { wallet, portfolio, at: time.now(), asked, equityAtRead: null, stale: false };
      publish({ history: read, historyFailed: false, historyError: null });
    },
    onFailure(error) {
      publish({
        history: slot.history && { ...slot.history, stale: true },
        historyFailed: slot.history === null,
        historyError: error,
      });
    },
  });
  let historyAsked = -Infinity;

  return {
    current: () => slot,
    offer({ mode, lanes, parts, stale }) {
      const last = held ?? slot.account;
      if (parts === 'none' || (parts === 'wait' && last && last.model !== mode)) {
        held = null;
        return slot.account !== null && publish({ account: null });
      }
      if (parts === 'wait') return last !== null && stale && markStale(last, true);
      if (last && isSameReading(last, parts)) return markStale(last, stale);

      seq += 1;
      const byCoin = new Map(parts.positions.map((position) => [position.coin, position]));
      held = { ...parts, wallet, lanes, seq, byCoin, stale };
      const historyOut = history.outSince();
      const isAwaited =
        historyOut !== null && parts.asked !== null && areTogether([historyOut, parts.asked]);
      if (!isAwaited) return publish();
      joinTimer ??= time.timeout(publish, ACCOUNT_HISTORY_JOIN_MS);
      return false;
    },
    tick(cause, ticks) {
      const isNews = cause === 'asked' || cause === 'event';
      const isDue =
        slot.history === null ||
        (isNews
          ? time.now() - historyAsked >= PORTFOLIO_EVENT_WINDOW_MS
          : ticks % ACCOUNT_HISTORY_EVERY_TICKS === 0);
      if (!isDue) return;
      history.read(cause);
      historyAsked = history.outSince() ?? historyAsked;
    },
    end() {
      history.end();
      time.clear(joinTimer);
    },
  };
}
