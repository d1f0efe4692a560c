import type { TimerId, VenueTime } from '../connection/time';

/**
 * Why something of the account is read. "asked": the user wants it now. "mode": only now is it
 * known that this is needed.
 */
export type ReadCause = 'start' | 'tick' | 'event' | 'retry' | 'asked' | 'mode';

interface RepeatedReadNeeds<T> {
  time: VenueTime;
  read(): Promise<T>;
  /** `asked`: when the read was sent. */
  onAnswer(answer: T, asked: number, cause: ReadCause): void;
  onFailure(error: unknown, cause: ReadCause): void;
  /** Waits after the first, second, … failure in a row; the last one repeats. */
  retryWaitsMs: readonly number[];
  /** False: it is read again anyway. */
  mayRetry?(): boolean;
}

export interface RepeatedRead {
  /** Does nothing while the last read is out. While one waits to be tried again, only "asked" does. */
  read(cause: ReadCause): void;
  /** When the read that is out was sent, or null. */
  outSince(): number | null;
  /** Answers that are still out are dropped. */
  end(): void;
}

export function createRepeatedRead<T>({
  time,
  read,
  onAnswer,
  onFailure,
  retryWaitsMs,
  mayRetry = () => true,
}: RepeatedReadNeeds<T>): RepeatedRead {
  let outSince: number | null = null;
  let retryTimer: TimerId | null = null;
  let failures = 0;
  let isOver = false;

  async function send(cause: ReadCause) {
    time.clear(retryTimer);
    retryTimer = null;
    const asked = time.now();
    outSince = asked;
    const result = await read().then(
      (answer) => ({ answer }),
      (error: unknown) => ({ error }),
    );
    outSince = null;
    if (isOver) return;
    if ('answer' in result) {
      failures = 0;
      onAnswer(result.answer, asked, cause);
      return;
    }
    if (mayRetry()) {
      const waitMs = retryWaitsMs[Math.min(failures, retryWaitsMs.length - 1)]!;
      failures += 1;
      retryTimer = time.timeout(() => void send('retry'), waitMs);
    }
    onFailure(result.error, cause);
  }

  return {
    read(cause) {
      const mustWait = retryTimer !== null && cause !== 'asked';
      if (outSince === null && !mustWait && !isOver) void send(cause);
    },
    outSince: () => outSince,
    end() {
      isOver = true;
      time.clear(retryTimer);
    },
  };
}
