import { attempt } from '@/core/attempt';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { clock } from '@/platform/clock';
import type { LoadPhaseOptions, LoadPhaseState, QueryRead } from './loadPhase';
import {
  afterReread,
  loadPhaseOf,
  newRetry,
  nextWakeAt,
  readLoad,
  rereadAt,
  settledRetry,
  type LoadFailureEpisode,
  type LoadRecord,
} from './loadRecord';

export interface LoadDrawing<Data> {
  state: LoadPhaseState<Data>;
  /** What the drawing was made from, for `shown`. */
  before: LoadRecord<Data> | null;
  record: LoadRecord<Data>;
  read: QueryRead<Data>;
  options: LoadPhaseOptions<Data>;
}

export interface TrackedLoad<Data> {
  /** Changes nothing: React may draw without showing. */
  draw(read: QueryRead<Data>, options: LoadPhaseOptions<Data>): LoadDrawing<Data>;
  /** Remembers what is on screen, and sets the one timer for what time alone will change. */
  shown(drawing: LoadDrawing<Data>): void;
  gone(): void;
}

/** One load of one screen. `redraw` is called when time or a retry changed what it shows. */
export function trackLoad<Data>(
  redraw: () => void,
  onStuck: (failure: LoadFailureEpisode) => void,
): TrackedLoad<Data> {
  let onScreen: LoadDrawing<Data> | null = null;
  let record: LoadRecord<Data> | null = null;
  let lastToken = 0;
  let timer: { id: number; at: number } | null = null;

  function draw(read: QueryRead<Data>, options: LoadPhaseOptions<Data>): LoadDrawing<Data> {
    const now = clock.now();
    const next = readLoad(record, read, options, now);
    const { kept, failure, error } = next;
    const state = {
      phase: loadPhaseOf(next, read, options, now),
      data: kept?.data,
      ageMs: kept && Math.max(0, now - kept.at),
      retry,
      retrying: next.retry !== null,
      error: (kept ? read.isError : failure) ? error : undefined,
    };
    return { state, before: record, record: next, read, options };
  }

  function shown(drawing: LoadDrawing<Data>) {
    // A timer ran, or a retry began, between the drawing and its showing.
    const isOutdated = drawing.before !== record && drawing.record !== record;
    onScreen = isOutdated ? draw(drawing.read, drawing.options) : drawing;
    const wasStuck = record?.failure?.stuck ?? false;
    record = onScreen.record;
    if (record.failure?.stuck && !wasStuck) onStuck(record.failure);
    setTimer();
    if (isOutdated) redraw();
  }

  function setTimer() {
    const now = clock.now();
    const at = record && onScreen && nextWakeAt(record, onScreen.read, onScreen.options, now);
    if (at === (timer?.at ?? null)) return;
    stopTimer();
    if (at !== null) timer = { at, id: sureTimeout(wake, Math.max(0, at - now)) };
  }

  function stopTimer() {
    clearSure(timer?.id);
    timer = null;
  }

  function wake() {
    timer = null;
    if (record?.failure && onScreen) rereadSilently(record, record.failure, onScreen);
    redraw();
  }

  function rereadSilently(
    load: LoadRecord<Data>,
    failure: LoadFailureEpisode,
    { read, options }: LoadDrawing<Data>,
  ) {
    const now = clock.now();
    if (failure.stuck || now < rereadAt(failure, read, options)) return;
    // One that falls due while a read runs is left out, not put off.
    const isFree = load.retry === null && !read.isFetching;
    record = { ...load, failure: afterReread(failure, isFree, now) };
    if (isFree && read.refetch) attempt(read.refetch);
  }

  function retry() {
    const read = onScreen?.read;
    if (!read?.refetch || !record || record.retry) return;
    const token = ++lastToken;
    const started = newRetry(record, token, clock.now());
    const settle = () => {
      if (record?.retry?.token !== token) return;
      record = { ...record, retry: settledRetry(record.retry, clock.now()) };
      redraw();
    };

    record = { ...record, retry: started };
    let result: unknown;
    try {
      result = read.refetch();
    } catch {
      settle();
      return;
    }
    if (isAwaitable(result)) {
      record = { ...record, retry: { ...started, mode: 'promise' } };
      result.then(settle, settle);
    } else if (read.isFetching) {
      record = { ...record, retry: { ...started, mode: 'inflight' } };
    }
    redraw();
  }

  return { draw, shown, gone: stopTimer };
}

const isAwaitable = (value: unknown): value is PromiseLike<unknown> =>
  typeof (value as PromiseLike<unknown> | null | undefined)?.then === 'function';
