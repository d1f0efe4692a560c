import { abortError } from '@/core/timers/deadlines';
import type { TimerId, VenueTime } from '../connection/time';
import type { Candles } from './candle';
import { CandleNotHeldError } from './candleErrors';

/** When the second source is asked as well. A server still silent then when the venue answers failed. */
const SERVER_SILENT_MS = 900;
const SERVER_FAILURES_TO_VENUE_FIRST = 3;
const VENUE_FIRST_MS = 30_000;

type ReadSource = (signal: AbortSignal) => Promise<Candles>;
export type ServerOutcome = 'ok' | 'notHeld' | 'failed';

export interface CandleRace {
  server: ReadSource;
  venue: ReadSource;
  signal: AbortSignal;
  /** Told once the server's part is over, unless the race ended before. */
  onServerOver?: (outcome: ServerOutcome) => void;
}

export interface CandleSources {
  /** The first answer of the two. When both fail, it is the venue's error that counts. */
  readCandles(race: CandleRace): Promise<Candles>;
  candleSourceSnapshot(): { failures: number; venueFirstMs: number };
}

interface Source {
  readonly read: ReadSource;
  readonly abort: AbortController;
  state: 'waiting' | 'out' | 'over';
  askedAt: number;
}

/**
 * Candles cost the venue's weight, so the backend is asked first, and the venue when that is slow
 * or has none. After repeated failures of the backend it is the other way round for a while.
 */
export function createCandleSources(time: VenueTime): CandleSources {
  let failures = 0;
  let failedAt = -1;
  let venueFirstUntil = 0;

  function serverAnswered() {
    failures = 0;
    failedAt = -1;
    venueFirstUntil = 0;
  }

  function serverFailed(askedAt: number) {
    // Requests that were out together fail together, and count once.
    if (askedAt <= failedAt) return;
    failures += 1;
    failedAt = time.now();
    if (failures >= SERVER_FAILURES_TO_VENUE_FIRST) venueFirstUntil = failedAt + VENUE_FIRST_MS;
  }

  function readCandles(race: CandleRace): Promise<Candles> {
    const { signal, onServerOver } = race;
    if (signal.aborted) return Promise.reject(abortError());

    return new Promise((resolve, reject) => {
      const server = source(race.server);
      const venue = source(race.venue);
      const order = time.now() < venueFirstUntil ? [venue, server] : [server, venue];
      let venueError: unknown;
      let secondTimer: TimerId | null = null;

      const settle = (deliver: () => void) => {
        time.clear(secondTimer);
        signal.removeEventListener('abort', onAbort);
        for (const each of order) {
          if (each.state === 'out') each.abort.abort();
          each.state = 'over';
        }
        deliver();
      };
      const onAbort = () => settle(() => reject(abortError()));

      function answered(by: Source, candles: Candles) {
        if (by.state !== 'out') return;
        by.state = 'over';
        if (by === server) {
          serverAnswered();
          onServerOver?.('ok');
        } else if (server.state === 'out' && time.now() - server.askedAt >= SERVER_SILENT_MS) {
          serverFailed(server.askedAt);
          onServerOver?.('failed');
        }
        settle(() => resolve(candles));
      }

      function failed(by: Source, error: unknown) {
        if (by.state !== 'out') return;
        by.state = 'over';
        if (by === venue) {
          venueError = error;
        } else if (error instanceof CandleNotHeldError) {
          serverAnswered();
          onServerOver?.('notHeld');
        } else {
          serverFailed(server.askedAt);
          onServerOver?.('failed');
        }
        const next = order.find(({ state }) => state === 'waiting');
        if (next) ask(next);
        else if (order.every(({ state }) => state === 'over')) settle(() => reject(venueError));
      }

      function ask(one: Source) {
        if (one.state !== 'waiting') return;
        one.state = 'out';
        one.askedAt = time.now();
        one.read(one.abort.signal).then(
          (candles) => answered(one, candles),
          (error: unknown) => failed(one, error),
        );
      }

      signal.addEventListener('abort', onAbort);
      secondTimer = time.timeout(() => ask(order[1]!), SERVER_SILENT_MS);
      ask(order[0]!);
    });
  }

  return {
    readCandles,
    candleSourceSnapshot: () => ({
      failures,
      venueFirstMs: Math.max(0, venueFirstUntil - time.now()),
    }),
  };
}

const source = (read: ReadSource): Source => ({
  read,
  abort: new AbortController(),
  state: 'waiting',
  askedAt: 0,
});
