import { createStore } from 'zustand/vanilla';
import { isRecord } from '@/lib/record';
import { looseNumber, venueDecimal } from '@/lib/venueCoin';
import type { VenueConnection } from '../connection/createConnection';
import type { TimerId } from '../connection/time';
import type { ReadableStore } from '../live';
import { throttled } from '../screen/throttled';
import { withPrices, type PriceMap } from './priceMap';

const LIVE_MARK_FLUSH_MS = 300;
/** A price without news for longer is no longer shown as live. */
export const LIVE_MARK_FRESH_MS = 15_000;

/** Both by venue coin. Each map is replaced when a price in it changes, and only then. */
export interface LivePrices {
  readonly marks: PriceMap;
  readonly mids: PriceMap;
}

export interface LiveMarks {
  readonly prices: ReadableStore<LivePrices>;
  acquireLiveMark(coin: string): void;
  releaseLiveMark(coin: string): void;
  /** Publishes what waits and drops what is too old. */
  publishLiveMarks(): void;
  /** The coin's live mid, or null when it has none from the last 15 seconds. */
  freshMid(coin: string): number | null;
}

interface Update {
  mark: number;
  mid: number | undefined;
  at: number;
}

type PriceChanges = Map<string, number | undefined>;

/** Mark and mid of single coins, each from one stream however many screens show it. */
export function createLiveMarks({ time, subscribe, feedHealth }: VenueConnection): LiveMarks {
  const prices = createStore<LivePrices>(() => ({ marks: new Map(), mids: new Map() }));
  const holds = new Map<string, { refs: number; end(): void }>();
  const heardAt = new Map<string, number>();
  const waiting = new Map<string, Update>();
  const publisher = throttled(time, publish, LIVE_MARK_FLUSH_MS);
  let expiry: TimerId | null = null;

  function open(coin: string): () => void {
    const endFeed = feedHealth.run();
    const unsubscribe = subscribe({ type: 'activeAssetCtx', coin }, (data) => {
      const ctx = isRecord(data) ? data.ctx : null;
      const mark = isRecord(ctx) ? looseNumber(ctx.markPx) : NaN;
      if (!isRecord(ctx) || !Number.isFinite(mark)) return;
      feedHealth.noteTick();
      if (mark <= 0) return;
      const mid = venueDecimal(ctx.midPx) ?? 0;
      waiting.set(coin, { mark, mid: mid > 0 ? mid : undefined, at: time.now() });
      publisher.push(undefined);
    });
    return () => {
      endFeed();
      unsubscribe();
    };
  }

  function publish() {
    const marks: PriceChanges = new Map();
    const mids: PriceChanges = new Map();
    for (const [coin, { mark, mid, at }] of waiting) {
      heardAt.set(coin, at);
      marks.set(coin, mark);
      mids.set(coin, mid);
    }
    waiting.clear();
    const now = time.now();
    for (const [coin, at] of heardAt) {
      if (now - at <= LIVE_MARK_FRESH_MS) continue;
      heardAt.delete(coin);
      marks.set(coin, undefined);
      mids.set(coin, undefined);
    }
    change(marks, mids);
    armExpiry();
  }

  function change(newMarks: PriceChanges, newMids: PriceChanges) {
    const published = prices.getState();
    const marks = withPrices(published.marks, newMarks);
    const mids = withPrices(published.mids, newMids);
    if (marks === published.marks && mids === published.mids) return;
    prices.setState({ marks, mids }, true);
  }

  function armExpiry() {
    if (expiry !== null || heardAt.size === 0) return;
    const oldest = Math.min(...heardAt.values());
    const dueIn = Math.max(0, oldest + LIVE_MARK_FRESH_MS + 1 - time.now());
    expiry = time.timeout(() => {
      expiry = null;
      publish();
    }, dueIn);
  }

  function close(coin: string) {
    holds.get(coin)?.end();
    holds.delete(coin);
    waiting.delete(coin);
    heardAt.delete(coin);
    const gone = new Map([[coin, undefined]]);
    change(gone, gone);
    if (holds.size > 0) return;
    publisher.cancel();
    time.clear(expiry);
    expiry = null;
  }

  return {
    prices,
    acquireLiveMark(coin) {
      const hold = holds.get(coin);
      if (hold) hold.refs += 1;
      else holds.set(coin, { refs: 1, end: open(coin) });
    },
    releaseLiveMark(coin) {
      const hold = holds.get(coin);
      if (!hold) return;
      hold.refs -= 1;
      // A screen that changes what it shows lets go first and takes up again in the same turn.
      if (hold.refs > 0) return;
      queueMicrotask(() => {
        if (hold.refs === 0 && holds.get(coin) === hold) close(coin);
      });
    },
    publishLiveMarks() {
      if (holds.size > 0) publish();
    },
    freshMid(coin) {
      const isFresh = time.now() - (heardAt.get(coin) ?? -Infinity) <= LIVE_MARK_FRESH_MS;
      return isFresh ? (prices.getState().mids.get(coin) ?? null) : null;
    },
  };
}
