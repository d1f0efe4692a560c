import { isFetchDeadlineError } from '@/core/timers/deadlines';
import { isVenueThrottleHold } from '@/lib/venueHeldError';

/** The venue answered a candle read with a failure. */
export class CandleHttpError extends Error {
  override name = 'CandleHttpError';

  constructor(
    readonly status: number,
    /** How long the venue asks to wait, where it says so. */
    readonly retryAfterMs: number | null,
  ) {
    super(`candleSnapshot ${status}`);
  }
}

/** The backend has no candles of this series. Nothing is wrong with it. */
export class CandleNotHeldError extends Error {
  override name = 'CandleNotHeldError';

  constructor(readonly status: number) {
    super(`candles not held: ${status}`);
  }
}

export class CandleServerError extends Error {
  override name = 'CandleServerError';

  constructor(readonly status: number) {
    super(`candles ${status}`);
  }
}

/** Why a chart has no bars. */
export type CandleLoadError =
  | { kind: 'timeout' }
  | { kind: 'http'; status: number }
  | { kind: 'throttled' }
  | { kind: 'network' };

const RATE_LIMIT_WAIT_MS = 5000;
const RETRY_STEP_MS = 800;

export function candleLoadError(error: unknown): CandleLoadError {
  if (isFetchDeadlineError(error)) return { kind: 'timeout' };
  if (error instanceof CandleHttpError) return { kind: 'http', status: error.status };
  return { kind: isVenueThrottleHold(error) ? 'throttled' : 'network' };
}

/** The venue asked for patience: waiting it out is no failed try. */
export function candleThrottled(error: unknown): boolean {
  return isRateLimit(error) || isVenueThrottleHold(error);
}

/** `attempt` counts from 0. */
export function candleRetryWaitMs(error: unknown, attempt: number): number {
  return isRateLimit(error)
    ? Math.max(RATE_LIMIT_WAIT_MS, error.retryAfterMs ?? 0)
    : RETRY_STEP_MS * (attempt + 1);
}

const isRateLimit = (error: unknown): error is CandleHttpError =>
  error instanceof CandleHttpError && error.status === 429;
