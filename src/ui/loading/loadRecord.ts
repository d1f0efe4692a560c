import {
  RETRY_ARM_GRACE_MS,
  STATE_DELAY_MS,
  STATE_RETRY_HOLD_MS,
  STATE_SILENT_RETRY_AT_MS,
  STATE_STUCK_AFTER_MS,
  STATE_STUCK_AFTER_TAP_MS,
  type LoadPhase,
  type LoadPhaseOptions,
  type QueryRead,
} from './loadPhase';

/** What is remembered of one load from one drawing to the next. Times since the epoch. */
export interface LoadRecord<Data> {
  key: LoadPhaseOptions<Data>['key'];
  /** The last data seen under this key, and when it was updated. */
  kept: { data: Data; at: number } | null;
  /** The last error seen. */
  error: unknown;
  /** From the first error without data until data comes. */
  failure: LoadFailureEpisode | null;
  waitingSince: number | null;
  retry: LoadRetry | null;
}

export interface LoadFailureEpisode {
  at: number;
  firstError: unknown;
  stuckAt: number;
  stuck: boolean;
  /** Index into the times of the silent rereads. */
  nextReread: number;
  rereadsSent: number;
}

export interface LoadRetry {
  token: number;
  /** Armed: its read has not started. Held: it is over, but counts as running a little longer. */
  mode: 'armed' | 'promise' | 'inflight' | 'held';
  armedUntil: number;
  holdUntil: number;
}

/** The record after one more look at the read. */
export function readLoad<Data>(
  before: LoadRecord<Data> | null,
  read: QueryRead<Data>,
  options: LoadPhaseOptions<Data>,
  now: number,
): LoadRecord<Data> {
  const { key, stuckAfterMs = STATE_STUCK_AFTER_MS } = options;
  const known = before !== null && before.key === key ? before : null;
  const isNewLoad = known === null || (key === undefined && known.kept && read.data === undefined);
  let { kept, error, failure, waitingSince } = isNewLoad ? freshLoad<Data>() : known;

  if (read.data !== undefined) {
    kept = { data: read.data, at: updatedAt(read, kept, now) };
    failure = null;
    if (!read.isError) error = undefined;
  }
  if (read.isError) {
    error = read.error ?? error ?? true;
    if (!kept && !failure) failure = newEpisode(error, now, stuckAfterMs);
  }
  if (failure && !failure.stuck && now >= failure.stuckAt) failure = { ...failure, stuck: true };

  const isLoading = read.isLoading ?? read.isFetching;
  const isWaiting = !kept && !failure?.stuck && (isLoading || failure !== null);
  waitingSince = isWaiting ? (waitingSince ?? now) : null;

  const retry = known?.retry ? retryAfter(known.retry, read, kept !== null, now) : null;
  return { key, kept, error, failure, waitingSince, retry };
}

export function loadPhaseOf<Data>(
  { kept, failure, waitingSince }: LoadRecord<Data>,
  read: QueryRead<Data>,
  { delayMs = STATE_DELAY_MS, isEmpty }: LoadPhaseOptions<Data>,
  now: number,
): LoadPhase {
  if (!kept) {
    if (failure?.stuck) return 'failed';
    return waitingSince !== null && now >= waitingSince + delayMs ? 'placeholder' : 'quiet';
  }
  if (read.isError || (read.data === undefined && !read.isFetching)) return 'stale';
  if (isEmpty?.(kept.data)) return 'empty';
  return read.isFetching ? 'refreshing' : 'ready';
}

/** When time alone changes something; null for a load that has settled. */
export function nextWakeAt<Data>(
  { failure, waitingSince, retry }: LoadRecord<Data>,
  read: QueryRead<Data>,
  options: LoadPhaseOptions<Data>,
  now: number,
): number | null {
  const times: number[] = [];
  const delayEnd = (waitingSince ?? 0) + (options.delayMs ?? STATE_DELAY_MS);
  if (waitingSince !== null && delayEnd > now) times.push(delayEnd);
  if (failure && !failure.stuck) times.push(failure.stuckAt, rereadAt(failure, read, options));
  if (retry?.mode === 'armed') times.push(retry.armedUntil);
  if (retry?.mode === 'held') times.push(retry.holdUntil);
  const next = Math.min(...times);
  return Number.isFinite(next) ? next : null;
}

/** When the next silent reread is due; infinity when there is none to come. */
export function rereadAt<Data>(
  { at, stuckAt, nextReread }: LoadFailureEpisode,
  read: QueryRead<Data>,
  { selfRereads }: LoadPhaseOptions<Data>,
): number {
  const offset = STATE_SILENT_RETRY_AT_MS[nextReread];
  if (selfRereads || !read.refetch || offset === undefined || at + offset >= stuckAt) {
    return Infinity;
  }
  return at + offset;
}

/** Rereads that fell due together, while the app slept, count as one. */
export function afterReread(
  failure: LoadFailureEpisode,
  wasSent: boolean,
  now: number,
): LoadFailureEpisode {
  const due = STATE_SILENT_RETRY_AT_MS.filter((offset) => failure.at + offset <= now).length;
  return {
    ...failure,
    nextReread: Math.max(due, failure.nextReread + 1),
    rereadsSent: failure.rereadsSent + (wasSent ? 1 : 0),
  };
}

export function newRetry<Data>(load: LoadRecord<Data>, token: number, now: number): LoadRetry {
  const hold = load.failure?.stuck ? STATE_STUCK_AFTER_TAP_MS : STATE_RETRY_HOLD_MS;
  return {
    token,
    mode: 'armed',
    armedUntil: now + RETRY_ARM_GRACE_MS,
    holdUntil: load.kept ? 0 : now + hold,
  };
}

/** A retry whose read is over. */
export const settledRetry = (retry: LoadRetry, now: number): LoadRetry | null =>
  now < retry.holdUntil ? { ...retry, mode: 'held' } : null;

const freshLoad = <Data>(): Omit<LoadRecord<Data>, 'key' | 'retry'> => ({
  kept: null,
  error: undefined,
  failure: null,
  waitingSince: null,
});

const newEpisode = (error: unknown, now: number, stuckAfterMs: number): LoadFailureEpisode => ({
  at: now,
  firstError: error,
  stuckAt: now + stuckAfterMs,
  stuck: false,
  nextReread: 0,
  rereadsSent: 0,
});

function updatedAt<Data>(
  read: QueryRead<Data>,
  kept: LoadRecord<Data>['kept'],
  now: number,
): number {
  if (read.dataUpdatedAt !== undefined && read.dataUpdatedAt > 0) return read.dataUpdatedAt;
  return kept && Object.is(kept.data, read.data) ? kept.at : now;
}

function retryAfter<Data>(
  retry: LoadRetry,
  { isFetching }: QueryRead<Data>,
  hasData: boolean,
  now: number,
): LoadRetry | null {
  switch (retry.mode) {
    case 'armed':
      if (isFetching) return { ...retry, mode: 'inflight' };
      return now >= retry.armedUntil ? settledRetry(retry, now) : retry;
    case 'inflight':
      return isFetching ? retry : hasData ? null : settledRetry(retry, now);
    case 'held':
      return hasData || now >= retry.holdUntil ? null : retry;
    case 'promise':
      return retry;
  }
}
