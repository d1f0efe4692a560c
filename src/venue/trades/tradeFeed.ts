import type { VenueConnection } from '../connection/createConnection';
import { createLive, type Live } from '../live';
import { postMarketInfo } from '../marketInfo';
import type { ScreenGate } from '../screen/screenGate';
import { throttled } from '../screen/throttled';
import { tradeRow, type TradeRow } from './tradeRow';

/** After so much silence of the stream, trades are read instead. */
const TRADES_STALL_MS = 3000;
const STALL_CHECK_EVERY_MS = 3000;
const READ_DEADLINE_MS = 5000;
/** Half the time between two checks: whenever two feeds began, one of them reads for both. */
const READ_SHARED_MS = STALL_CHECK_EVERY_MS / 2;
const REMEMBERED_TRADES = 400;

interface TradeFeedNeeds {
  connection: VenueConnection;
  hold: ScreenGate | null;
}

const NO_TRADES: readonly TradeRow[] = [];

/** The newest trades of a coin, newest first. */
export function createTradeFeed(
  coin: string,
  count: number,
  { connection, hold }: TradeFeedNeeds,
): Live<readonly TradeRow[]> {
  const { time, subscribe, marketFeedSilentMs, isAppActive } = connection;

  return createLive<readonly TradeRow[]>(coin, NO_TRADES, (publish) => {
    let shown = NO_TRADES;
    let waiting = NO_TRADES;
    const isNew = createTradeMemory();
    let isReading = false;
    let isEnded = false;

    const flush = throttled(
      time,
      () => {
        shown = [...waiting, ...shown].slice(0, count);
        waiting = [];
        publish(shown);
      },
      0,
      hold,
    );

    /** Rows come newest first. */
    function add(rows: readonly TradeRow[]) {
      if (rows.length === 0) return;
      waiting = [...rows, ...waiting].slice(0, count);
      flush.push(undefined);
    }

    async function readMissed() {
      const answer = await readRecentTrades(connection, coin);
      if (isEnded) return;
      const missed = readable(answer).filter(isNew);
      add(missed.sort((one, other) => other.time - one.time));
    }

    const check = time.interval(() => {
      if (isReading || !isAppActive() || marketFeedSilentMs(coin) < TRADES_STALL_MS) return;
      isReading = true;
      readMissed()
        .catch(() => {}) // asked again at the next check
        .finally(() => {
          isReading = false;
        });
    }, STALL_CHECK_EVERY_MS);

    const unsubscribe = subscribe({ type: 'trades', coin }, (data) => {
      const rows = readable(data);
      rows.forEach(isNew); // remembered, so that a read does not bring them again
      add(rows.reverse());
    });

    return () => {
      isEnded = true;
      time.clear(check);
      flush.cancel();
      unsubscribe();
    };
  });
}

const sharedReads = new WeakMap<VenueConnection, Map<string, Promise<unknown>>>();

/** One read for all feeds of a coin: it is dear, and a screen has more than one of them. */
function readRecentTrades(connection: VenueConnection, coin: string): Promise<unknown> {
  const reads = sharedReads.get(connection) ?? new Map<string, Promise<unknown>>();
  sharedReads.set(connection, reads);
  const known = reads.get(coin);
  if (known) return known;
  const request = { type: 'recentTrades', coin };
  const options = { deadlineMs: READ_DEADLINE_MS, priority: 'essential', poll: true } as const;
  const read = postMarketInfo(connection, coin, request, options);
  reads.set(coin, read);
  connection.time.timeout(() => reads.delete(coin), READ_SHARED_MS);
  return read;
}

function readable(trades: unknown): TradeRow[] {
  if (!Array.isArray(trades)) return [];
  return trades.map(tradeRow).filter((row) => row !== undefined);
}

/** Answers whether a trade was not seen before, and remembers it. One without an id is always new. */
function createTradeMemory(): (row: TradeRow) => boolean {
  const seen = new Set<number>();
  return ({ tid }) => {
    if (tid === undefined) return true;
    if (seen.has(tid)) return false;
    seen.add(tid);
    if (seen.size > REMEMBERED_TRADES) seen.delete(seen.values().next().value!);
    return true;
  };
}
