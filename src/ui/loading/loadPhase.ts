/** A wait shorter than this draws nothing: a fast answer must not flash a skeleton. */
export const STATE_DELAY_MS = 250;
/** From the first error without data until the load counts as stuck. */
export const STATE_STUCK_AFTER_MS = 12_000;
/** After the first error without data. */
export const STATE_SILENT_RETRY_AT_MS: readonly number[] = [2_000, 5_000, 10_000];
/** How long a tap on a stuck load counts as retrying at least. */
export const STATE_STUCK_AFTER_TAP_MS = 3_000;
/** The same for a load without data that is not stuck yet. */
export const STATE_RETRY_HOLD_MS = 1_000;
/** How long a retry waits for its read to start. */
export const RETRY_ARM_GRACE_MS = 1_000;

export type LoadPhase =
  'quiet' | 'placeholder' | 'failed' | 'stale' | 'empty' | 'refreshing' | 'ready';

/** What a load hands to `useLoadPhase`. The result of a cached query has this shape. */
export interface QueryRead<Data = unknown> {
  data?: Data;
  isError: boolean;
  isFetching: boolean;
  /** A first read runs. Default: `isFetching`. */
  isLoading?: boolean;
  error?: unknown;
  refetch?: () => unknown;
  /** In milliseconds since the epoch; 0 counts as not given. */
  dataUpdatedAt?: number;
}

export interface LoadPhaseOptions<Data> {
  /** What is loaded. A change starts afresh; without a key, data that goes away does. */
  key?: string | number | null;
  /** How long a wait stays "quiet" before it becomes "placeholder". */
  delayMs?: number;
  /** From the first error without data to "failed". */
  stuckAfterMs?: number;
  /** The source reads again by itself: no silent rereads. */
  selfRereads?: boolean;
  isEmpty?: (data: Data) => boolean;
}

export interface LoadPhaseState<Data> {
  phase: LoadPhase;
  /** The last data of this key, kept through later errors. */
  data: Data | undefined;
  /** Since that data was last updated; null without data. */
  ageMs: number | null;
  /** One visible retry at a time; the same function for the life of the binding. */
  retry: () => void;
  retrying: boolean;
  error: unknown;
}

export interface LooseSource<Data> {
  data?: Data | null;
  loading?: boolean;
  /** Null and false count as none. */
  error?: unknown;
  retry?: () => unknown;
  updatedAt?: number | null;
  /** False: what `data` holds is not to be shown yet. */
  ready?: boolean;
}

export function asRead<Data>(source: LooseSource<Data>): QueryRead<Data> {
  const { data, loading = false, error, retry, updatedAt, ready = true } = source;
  const shown = ready ? (data ?? undefined) : undefined;
  const isError = error !== undefined && error !== null && error !== false;
  return {
    data: shown,
    isError,
    error: isError ? error : undefined,
    isFetching: loading,
    isLoading: loading && shown === undefined,
    refetch: retry,
    dataUpdatedAt: updatedAt ?? undefined,
  };
}

/** The phases in which the data itself is drawn; "empty" is not one. */
export const hasContent = (phase: LoadPhase): boolean =>
  phase === 'ready' || phase === 'refreshing' || phase === 'stale';

/** A phase with an answer, be it an empty one. */
export const isSettled = (phase: LoadPhase): boolean => phase === 'empty' || hasContent(phase);

/** For screens that draw a failed load themselves: a running retry shows the skeleton again. */
export const drawnPhase = ({
  phase,
  retrying,
}: Pick<LoadPhaseState<unknown>, 'phase' | 'retrying'>): LoadPhase =>
  phase === 'failed' && retrying ? 'placeholder' : phase;

/** One phase for a view that several loads feed. */
export function joinedPhase(hasData: boolean, phases: readonly LoadPhase[]): LoadPhase {
  const failing = phases.includes('failed') || phases.includes('stale');
  if (hasData) return failing ? 'stale' : 'ready';
  if (phases.includes('placeholder')) return 'placeholder';
  if (phases.includes('quiet')) return 'quiet';
  return failing ? 'failed' : 'empty';
}
