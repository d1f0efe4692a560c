import type { TimerId, VenueTime } from '../connection/time';
import type { Reading } from '../reads/keptRead';
import {
  areTogether,
  isSameReading,
  pairedHistory,
  type AccountHistory,
  type AccountSnapshot,
  type SnapshotParts,
} from './accountSnapshot';
import type { PortfolioWindows } from './portfolio';

/** Longest wait of a new snapshot for the history that is being read beside it. */
const ACCOUNT_HISTORY_JOIN_MS = 800;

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
    lanes: readonly string[];
    parts: SnapshotParts | 'wait' | 'none';
    /** A read behind them failed. */
    stale: boolean;
  }): boolean;
  /** Takes what the last read of the history has brought. */
  noteHistory(reading: Reading<PortfolioWindows>): void;
  end(): void;
}

interface SlotNeeds {
  /** In lower case. */
  wallet: string;
  time: VenueTime;
  /** When the read of the history that is out was sent, or null. */
  historyOutSince(): number | null;
  onChange(): void;
}

/**
 * Keeps the last snapshot and the history of a wallet. Both are published together when they were
 * asked for together: what was earned today is counted from one to the other.
 */
export function createAccountSlot({
  wallet,
  time,
  historyOutSince,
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

  return {
    current: () => slot,
    offer({ lanes, parts, stale }) {
      const last = held ?? slot.account;
      if (parts === 'none') {
        held = null;
        return slot.account !== null && publish({ account: null });
      }
      if (parts === 'wait') return last !== null && stale && markStale(last, true);
      if (last && isSameReading(last, parts)) return markStale(last, stale);

      seq += 1;
      const byCoin = new Map(parts.positions.map((position) => [position.coin, position]));
      held = { ...parts, wallet, lanes, seq, byCoin, stale };
      const historyOut = historyOutSince();
      const isAwaited =
        historyOut !== null && parts.asked !== null && areTogether([historyOut, parts.asked]);
      if (!isAwaited) return publish();
      joinTimer ??= time.timeout(publish, ACCOUNT_HISTORY_JOIN_MS);
      return false;
    },
    noteHistory({ answer: portfolio, asked, at, trouble }) {
      if (trouble) {
        publish({
          history: slot.history && { ...slot.history, stale: true },
          historyFailed: slot.history === null,
          historyError: trouble.error,
        });
      } else if (portfolio) {
        const history = { wallet, portfolio, at, asked, equityAtRead: null, stale: false };
        publish({ history, historyFailed: false, historyError: null });
      }
    },
    end: () => time.clear(joinTimer),
  };
}
