import type { VenueConnection } from '../connection/createConnection';
import type { CandleReads } from './candleReads';

/** What a report on a stuck chart says about the reads behind it. Never throws. */
export function chartDebugSnapshot(
  coin: string,
  connection: VenueConnection,
  reads: CandleReads,
): Record<string, unknown> {
  try {
    return snapshot(coin, connection, reads);
  } catch {
    return { snapshot: 'failed' };
  }
}

function snapshot(coin: string, connection: VenueConnection, reads: CandleReads) {
  const { time, feedHealth } = connection;
  const now = time.now();
  const ago = (at: number | null) => (at ? now - at : null);
  const inFlight = reads.candleReadsInFlight();
  const prefix = `${coin}:`;

  const series: Record<string, unknown> = {};
  for (const [key, counters] of reads.counters.entries()) {
    if (!key.startsWith(prefix)) continue;
    const { sv, sx, vn, le, t0, tl, ...rest } = counters;
    const read = inFlight.get(key);
    series[key.slice(prefix.length)] = {
      ...rest,
      src: `${sv}/${sx}/${vn}`,
      last: le,
      lastAgoMs: now - tl,
      firstAgoMs: now - t0,
      inflight: read
        ? {
            ageMs: now - read.startedAt,
            waiters: read.waiters,
            abandon: read.abandonTimer !== null,
          }
        : null,
      cachedAgoMs: ago(reads.cachedCandlesAt(key)),
    };
  }
  return {
    series,
    reads: connection.readsInFlight(),
    candleReads: inFlight.size,
    budget: connection.venueBudgetSnapshot(),
    server: reads.sources.candleSourceSnapshot(),
    resumedAgoMs: ago(feedHealth.resumedAt()),
    resumeWindowLeftMs: connection.resumeWindowLeftMs(),
    app: connection.isAppActive() ? 'active' : 'background',
    sockets: Object.fromEntries(
      [...connection.lanes()].map(([name, lane]) => [name, lane.debugState()]),
    ),
  };
}
