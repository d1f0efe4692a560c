import { isVenueHeldError } from '@/lib/venueHeldError';
import type { VenueTime } from '../connection/time';
import type { EventPace } from './eventPace';

/** Why something is read. "asked": the user wants it now. */
export type ReadCause = 'start' | 'tick' | 'event' | 'retry' | 'asked';

/** What is known from a repeated read. After a failure the last good answer stays. */
export interface Reading<T> {
  answer: T | null;
  /** When the read behind the answer was sent, and when it was answered; 0 before the first. */
  asked: number;
  at: number;
  /** Why the last read brought nothing; null when it was answered. */
  trouble: Trouble | null;
}

export interface Trouble {
  error: unknown;
  /** The app itself kept the read back out of thrift: that says nothing of the venue. */
  isHeld: boolean;
}

export interface NextRead {
  /** Epoch milliseconds; infinite while the last read is out, and while nobody needs another. */
  at: number;
  cause: ReadCause;
}

export interface KeptRead<T> {
  reading(): Reading<T>;
  /** When the read that is out was sent, or null. */
  outSince(): number | null;
  /** True when the last read was answered, and no change was announced since it was sent. */
  isCurrent(): boolean;
  /** It is read again so much later. */
  noteChange(delayMs: number): void;
  /** Reads now, or after the read that is out; not where a read was sent at that time or later. */
  ask(asOf: number): void;
  /**
   * Ends the wait after a failure, and the next ones are short again. What was never answered still
   * waits for `firstReadAt`.
   */
  retryNow(): void;
  due(): NextRead;
  send(cause: ReadCause): void;
  /** Somebody else has read it, and asked for it at that time. */
  take(answer: T, asked: number): void;
  /** Answers that are still out are dropped. */
  end(): void;
}

interface KeptReadNeeds<T> {
  time: VenueTime;
  read(): Promise<T>;
  /** The longest time between two reads while no change is announced. */
  calmMs(reading: Reading<T>): number;
  pace: EventPace;
  /** While nobody needs it, it is read only when it is asked for. */
  isNeeded?(): boolean;
  /** The first read may go from then on; at once, unless told otherwise. */
  firstReadAt?(): number;
  /** Waits after the first, second, … failure in a row; the last one repeats. */
  retryWaitsMs?: readonly number[];
  /** Told after each read, with what it has brought. */
  onReading(cause: ReadCause): void;
}

export const NO_READING: Reading<never> = { answer: null, asked: 0, at: 0, trouble: null };

const RETRY_WAITS_MS = [1000, 2000, 4000, 8000];

/**
 * One thing that is read again and again, one read at a time. What changes while a read is out may
 * not be in its answer: that is shown, and one more read follows.
 */
export function createKeptRead<T>({
  time,
  read,
  calmMs,
  pace,
  isNeeded = () => true,
  firstReadAt = () => 0,
  retryWaitsMs = RETRY_WAITS_MS,
  onReading,
}: KeptReadNeeds<T>): KeptRead<T> {
  let reading: Reading<T> = NO_READING;
  let isOut = false;
  /** What is out was asked before an answer that is here. */
  let isOvertaken = false;
  let isAsked = false;
  let isOver = false;
  let sentAt = -Infinity;
  let changedAt = -Infinity;
  /** When that makes the next read due. */
  let changeDueAt: number | null = null;
  let failures = 0;
  let failedAt = 0;
  let retryWaitMs = 0;

  function due(): NextRead {
    const now = time.now();
    if (isOut || isOver) return { at: Infinity, cause: 'tick' };
    if (isAsked) return { at: now, cause: 'asked' };
    if (!isNeeded()) return { at: Infinity, cause: 'tick' };
    // Times that lie ahead are from before the phone's clock was set back.
    const from = reading.answer === null ? Math.max(now, firstReadAt()) : now;
    if (failures > 0) {
      const retryAt = failedAt > now ? now : failedAt + retryWaitMs;
      return { at: Math.max(from, retryAt), cause: 'retry' };
    }
    if (reading.answer === null) return { at: from, cause: 'start' };
    const tickAt = sentAt > now ? now : sentAt + calmMs(reading);
    if (changeDueAt === null) return { at: tickAt, cause: 'tick' };
    const eventAt = Math.max(changeDueAt, pace.freeAt());
    return eventAt < tickAt ? { at: eventAt, cause: 'event' } : { at: tickAt, cause: 'tick' };
  }

  async function send(cause: ReadCause) {
    if (isOut || isOver) return;
    const asked = time.now();
    isOut = true;
    isAsked = false;
    changeDueAt = null;
    sentAt = asked;
    if (cause === 'event') pace.note();
    const result = await read().then(
      (answer) => ({ answer }),
      (error: unknown) => ({ error }),
    );
    isOut = false;
    if (isOver) return;
    if (isOvertaken) isOvertaken = false;
    else if ('answer' in result) noteAnswer(result.answer, asked);
    else noteFailure(result.error);
    onReading(cause);
  }

  function noteAnswer(answer: T, asked: number) {
    failures = 0;
    reading = { answer, asked, at: time.now(), trouble: null };
  }

  function noteFailure(error: unknown) {
    const isHeldBack = isVenueHeldError(error);
    const isHeld = isHeldBack && error.reason !== 'outage';
    failedAt = time.now();
    retryWaitMs = retryWaitsMs[Math.min(failures, retryWaitsMs.length - 1)]!;
    if (isHeldBack && error.retryAt !== null) {
      retryWaitMs = Math.max(retryWaitsMs[0]!, error.retryAt - failedAt);
    }
    failures += 1;
    reading = { ...reading, trouble: { error, isHeld } };
  }

  return {
    reading: () => reading,
    outSince: () => (isOut ? sentAt : null),
    isCurrent: () => reading.trouble === null && changeDueAt === null && reading.asked >= changedAt,
    noteChange(delayMs) {
      changedAt = time.now();
      changeDueAt = Math.min(changeDueAt ?? Infinity, changedAt + delayMs);
    },
    ask(asOf) {
      isAsked ||= sentAt < asOf || (failures > 0 && !isOut);
    },
    retryNow() {
      retryWaitMs = 0;
      failures = Math.min(failures, 1);
    },
    due,
    send: (cause) => void send(cause),
    take(answer, asked) {
      if (isOver || asked < reading.asked) return;
      noteAnswer(answer, asked);
      if (asked >= sentAt) {
        isOvertaken = isOut;
        sentAt = asked;
      }
      if (changedAt <= asked) changeDueAt = null;
      onReading('asked');
    },
    end() {
      isOver = true;
    },
  };
}
