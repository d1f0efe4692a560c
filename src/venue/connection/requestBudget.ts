import { attempt } from '@/core/attempt';
import { abortError } from '@/core/timers/deadlines';
import { createListeners } from '@/lib/listeners';
import { VenueHeldError, type VenueHoldReason } from '@/lib/venueHeldError';
import { createOutage, LIGHT_WEIGHT, type Outage } from './outage';
import { retryAfterMs } from './retryAfter';
import { createSharedAnswer } from './sharedAnswer';
import type { TimerId, VenueTime } from './time';
import { createWeightLedger, type LedgerEntry } from './weightLedger';

/** What the venue allows one address in a minute. */
export const VENUE_IP_WEIGHT_PER_MINUTE = 1200;
/** Up to here reads may go that can wait, and extra copies of any read. */
const VENUE_SOFT_LINE = 500;
/**
 * Left to the way out, which is never held back here. With nine builder dexes, ten in all, these
 * read: Close All every clearinghouse (10 × 2), Cancel All in each of its two tabs every list of
 * orders (2 × 10 × 20), and the order before or after them the kind of account and its dex (20 + 2).
 * That is 442; the rest is for what is asked about an order whose answer was lost.
 */
const VENUE_ORDER_RESERVE = 450;
/** Up to here reads may go that a screen needs now. */
const VENUE_CEILING = VENUE_IP_WEIGHT_PER_MINUTE - VENUE_ORDER_RESERVE;
/** The last of it is for balances and prices: charts must not keep them waiting. */
const VENUE_DEAR_CEILING = VENUE_CEILING - 60;
/**
 * Up to here the lists of orders may go that the way out needs. With fifteen builder dexes the rest
 * still pays for Close All (16 × 2), for the lists of three dexes on which orders rest (3 × 20), and
 * for an order (20 + 2).
 */
const VENUE_EXIT_LINE = 1070;
/** So much of what those lists weigh is not counted against other reads. */
const VENUE_EXIT_LISTS_ROOM = VENUE_EXIT_LINE - VENUE_CEILING;
const VENUE_BACKOFF_START_MS = 10_000;
const VENUE_BACKOFF_MAX_MS = 60_000;
/** Between two releases while the queue empties after a backoff. */
const VENUE_DRAIN_SPACING_MS = 250;

/**
 * `immediate` is counted but never held; `essential` is what a screen needs now; `deferrable`
 * waits for its turn.
 */
export type ReadPriority = 'immediate' | 'essential' | 'deferrable';

export interface BudgetedRead {
  /** Reads with one key share one request while it waits. */
  key: string;
  /** The most that it may be billed, as it is until the answer tells. */
  weight: number;
  /** What it will most likely be billed: it goes once there is room for that. */
  expectedWeight?: number;
  priority: ReadPriority;
  /** An exit would have to read it, if it were missing: it may use the room that is left to exits. */
  forExits?: boolean;
  /** Fails at once where it would have to wait. */
  poll: boolean;
  signal: AbortSignal | undefined;
  /** Milliseconds since the epoch; 0 for now. */
  notBefore: number;
  /** Longest stay in the queue. */
  maxWaitMs: number;
}

/** What was counted for one request. It can only become less. */
export interface Bill {
  lower(weight: number): void;
}

export type SendRead = (signal: AbortSignal | undefined, bill: Bill) => Promise<Response>;

export interface VenueBudgetSnapshot {
  weight: number;
  queued: number;
  queuedWeight: number;
  backoffUntil: number;
  level: number;
  probeOut: boolean;
}

export interface RequestBudget extends Pick<
  Outage,
  'isVenueOut' | 'mayVenueBeOut' | 'onVenueBack'
> {
  /** Sends the read now, later or not at all. */
  venueRequest(read: BudgetedRead, send: SendRead): Promise<Response>;
  /** A queued read that could wait is needed now. */
  promoteVenueRequest(key: string): void;
  venueRequestQueued(key: string): boolean;
  venueCopyAllowed(weight: number): boolean;
  noteVenueCopy(weight: number): Bill;
  venueLedgerWeight(): number;
  /** Whether so much can be read for an exit, and the venue will still take what follows. */
  fitsForExits(weight: number): boolean;
  /** What was counted in the last minute, the oldest first. */
  venueLedger(): readonly LedgerEntry[];
  /** Counts also what an earlier start of the app has spent within the minute. */
  noteSpentBefore(entries: readonly LedgerEntry[]): void;
  /** The end of the pause that the venue asked for, or 0. */
  venueBackoffUntil(): number;
  /** A tap asks for it: the next read looks at once whether the venue can be reached again. */
  lookNow(): void;
  /** Told when the venue asks for patience, again or no longer. */
  subscribeVenueBudget(listener: () => void): () => void;
  venueBudgetSnapshot(): VenueBudgetSnapshot;
}

interface QueuedRead {
  readonly key: string;
  readonly weight: number;
  readonly expectedWeight: number | undefined;
  priority: Exclude<ReadPriority, 'immediate'>;
  notBefore: number;
  expiresAt: number;
  readonly send: SendRead;
  readonly answer: ReturnType<typeof createSharedAnswer>;
  readonly abort: AbortController;
}

type Verdict =
  | { kind: 'go'; asProbe: boolean }
  | { kind: 'wait'; until: number }
  | { kind: 'refuse'; error: VenueHeldError };

/**
 * Keeps the app below the venue's limit, so that an order is never refused for the reads before
 * it. After a refusal it pauses, longer each time, and then lets one read at a time find out
 * whether the venue answers again. So it does while the venue cannot be reached: what is asked in
 * vain may be counted there all the same.
 */
export function createRequestBudget(time: VenueTime): RequestBudget {
  const ledger = createWeightLedger();
  let queue: QueuedRead[] = [];
  let level = 0;
  let backoffEnd = 0;
  let refusedAt = 0;
  let probeOut = false;
  let draining = false;
  let releasedAt = 0;
  let nextPass: TimerId | null = null;
  let clockAt = -Infinity;
  const { subscribe, tell } = createListeners();
  const outage = createOutage(time);

  /** When the phone's clock is set back, all that was noted goes with it: it would wait for as long. */
  function currentTime(): number {
    const now = time.now();
    const backMs = Math.max(0, clockAt - now);
    clockAt = now;
    if (backMs > 0) {
      ledger.setBack(backMs);
      for (const read of queue) {
        read.notBefore -= backMs;
        read.expiresAt -= backMs;
      }
      backoffEnd -= backMs;
      refusedAt -= backMs;
      releasedAt -= backMs;
    }
    return now;
  }

  function bill(
    { weight, forExits }: Pick<BudgetedRead, 'weight' | 'forExits'>,
    now: number,
  ): { entry: LedgerEntry; bill: Bill } {
    const entry = { at: now, weight, forExits };
    ledger.add(entry);
    const lower = (answered: number) => {
      if (!(answered >= 0 && answered < entry.weight)) return;
      entry.weight = answered;
      runQueue();
    };
    return { entry, bill: { lower } };
  }

  function judge(
    {
      weight,
      expectedWeight = weight,
      priority,
      notBefore,
      forExits,
    }: Pick<BudgetedRead, 'weight' | 'expectedWeight' | 'priority' | 'notBefore' | 'forExits'>,
    poll: boolean,
    now: number,
  ): Verdict {
    const essential = priority === 'essential';
    if (now < backoffEnd) {
      return essential || poll
        ? refuse('backoff', backoffEnd)
        : { kind: 'wait', until: backoffEnd };
    }
    const lookAt = outage.lookAt(weight);
    if (lookAt !== null) {
      if (now >= lookAt && !probeOut) return { kind: 'go', asProbe: true };
      return essential || poll
        ? refuse('outage', Math.max(now, lookAt))
        : { kind: 'wait', until: probeOut ? Infinity : lookAt };
    }
    if (now < notBefore) {
      return poll ? refuse('softLine', notBefore) : { kind: 'wait', until: notBefore };
    }
    if (level > 0 && probeOut) {
      // No time to wake at: the probe's own end runs the queue.
      return poll ? refuse('probe', null) : { kind: 'wait', until: Infinity };
    }
    const line = essential ? ceilingFor(weight, forExits) : VENUE_SOFT_LINE;
    const spared = essential && !forExits ? VENUE_EXIT_LISTS_ROOM : 0;
    const room = ledger.roomAt(line, expectedWeight, spared, now);
    if (room > now) {
      return poll
        ? refuse(essential ? 'ceiling' : 'softLine', room)
        : { kind: 'wait', until: room };
    }
    return { kind: 'go', asProbe: level > 0 };
  }

  async function launch(
    { key, ...read }: Pick<BudgetedRead, 'key' | 'weight' | 'forExits'>,
    send: SendRead,
    signal: AbortSignal | undefined,
    asProbe: boolean,
  ): Promise<Response> {
    const billed = bill(read, currentTime());
    if (asProbe) probeOut = true;
    try {
      const response = await send(signal, billed.bill);
      outage.noteAnswer(key, response);
      noteStatus(response, billed.entry.at, asProbe);
      return response;
    } catch (error) {
      outage.noteFailure(key, error);
      throw error;
    } finally {
      if (asProbe) probeOut = false;
      runQueue();
    }
  }

  function noteStatus(response: Response, billedAt: number, asProbe: boolean) {
    // An answer to a read from before the last refusal says nothing about the time since.
    if (level > 0 && billedAt < refusedAt) return;
    const now = currentTime();
    if (response.status === 429) {
      const asked = now + Math.min(VENUE_BACKOFF_MAX_MS, retryAfterMs(response) ?? 0);
      if (now < backoffEnd) {
        // Whoever taps during the pause must not make it longer than the venue does.
        backoffEnd = Math.max(backoffEnd, asked);
        return;
      }
      if (level === 0 || asProbe) level += 1;
      refusedAt = now;
      const pause = Math.min(VENUE_BACKOFF_MAX_MS, VENUE_BACKOFF_START_MS * 2 ** (level - 1));
      backoffEnd = Math.max(now + pause, asked);
      draining = false;
      tell();
    } else if (response.ok && level > 0) {
      level = 0;
      backoffEnd = 0;
      draining = queue.length > 0;
      tell();
    }
  }

  function runQueue() {
    time.clear(nextPass);
    nextPass = null;
    const now = currentTime();
    let wakeAt = Infinity;
    let blocked = false;
    for (const read of byPriority(queue)) {
      if (now >= read.expiresAt) {
        drop(read, new VenueHeldError('expired', null));
        continue;
      }
      const verdict = judge(read, false, now);
      if (verdict.kind === 'refuse') {
        drop(read, verdict.error);
        continue;
      }
      if (verdict.kind === 'go' && !blocked) {
        const spacedAt = releasedAt + VENUE_DRAIN_SPACING_MS;
        if (!draining || now >= spacedAt) {
          release(read, verdict.asProbe, now);
          continue;
        }
        wakeAt = Math.min(wakeAt, spacedAt);
        blocked = true;
      }
      if (verdict.kind === 'wait') {
        wakeAt = Math.min(wakeAt, verdict.until);
        // Once it is due, no later read overtakes it: a heavy read would never find room.
        if (now >= read.notBefore) blocked = true;
      }
      wakeAt = Math.min(wakeAt, read.expiresAt);
    }
    if (queue.length === 0) draining = false;
    if (wakeAt < Infinity) nextPass = time.timeout(runQueue, Math.max(1, wakeAt - now));
  }

  function leaveQueue(read: QueuedRead) {
    queue = queue.filter((other) => other !== read);
  }

  function drop(read: QueuedRead, error: VenueHeldError) {
    leaveQueue(read);
    read.answer.reject(error);
  }

  function release(read: QueuedRead, asProbe: boolean, now: number) {
    leaveQueue(read);
    releasedAt = now;
    launch(read, read.send, read.abort.signal, asProbe).then(
      read.answer.resolve,
      read.answer.reject,
    );
  }

  function promote(read: QueuedRead) {
    if (read.priority === 'essential') return;
    read.priority = 'essential';
    read.notBefore = 0;
    read.expiresAt = Infinity;
  }

  return {
    async venueRequest(read, send) {
      const { key, weight, expectedWeight, priority, forExits } = read;
      const { poll, signal, notBefore, maxWaitMs } = read;
      if (signal?.aborted) throw abortError();
      if (priority === 'immediate') return launch(read, send, signal, false);

      const alike = poll ? undefined : queue.find((queued) => queued.key === key);
      if (alike) {
        if (priority === 'essential') promote(alike);
        const answer = alike.answer.wait(signal);
        runQueue();
        return answer;
      }

      const now = currentTime();
      const verdict = judge(read, poll, now);
      if (verdict.kind === 'refuse') throw verdict.error;
      if (verdict.kind === 'go') {
        // What has room of its own takes none from those that wait.
        const hasOwnRoom = forExits || (priority === 'essential' && weight <= LIGHT_WEIGHT);
        const overtakes =
          !hasOwnRoom &&
          queue.some((queued) => queued.priority === 'essential' && queued.notBefore <= now);
        if (!overtakes) {
          releasedAt = now;
          return launch(read, send, signal, verdict.asProbe);
        }
        if (poll) throw new VenueHeldError('ceiling', null);
      }

      const queued: QueuedRead = {
        key,
        weight,
        expectedWeight,
        priority,
        notBefore,
        expiresAt: now + maxWaitMs,
        send,
        answer: createSharedAnswer(() => {
          leaveQueue(queued);
          queued.abort.abort();
          runQueue();
        }),
        abort: new AbortController(),
      };
      queue.push(queued);
      const answer = queued.answer.wait(signal);
      runQueue();
      return answer;
    },

    promoteVenueRequest(key) {
      const read = queue.find((queued) => queued.key === key && queued.priority === 'deferrable');
      if (!read) return;
      promote(read);
      runQueue();
    },

    venueRequestQueued: (key) => queue.some((queued) => queued.key === key),

    venueCopyAllowed: (weight) =>
      level === 0 &&
      !outage.isVenueOut() &&
      ledger.weightAt(currentTime()) + weight <= VENUE_SOFT_LINE,

    noteVenueCopy: (weight) => bill({ weight }, currentTime()).bill,

    venueLedgerWeight: () => ledger.weightAt(currentTime()),

    fitsForExits: (weight) => ledger.weightAt(currentTime()) + weight <= VENUE_EXIT_LINE,

    venueLedger: ledger.entries,

    noteSpentBefore(entries) {
      const now = currentTime();
      // The lists that were read for exits are gone, and will be read again.
      const before = entries.map(({ at, weight }) => ({ at, weight }));
      ledger.addBefore(before.filter(({ at }) => at <= now));
    },

    venueBackoffUntil: () => (currentTime() < backoffEnd ? backoffEnd : 0),

    lookNow() {
      outage.lookNow();
      runQueue();
    },

    isVenueOut: outage.isVenueOut,
    mayVenueBeOut: outage.mayVenueBeOut,
    onVenueBack: outage.onVenueBack,

    // A screen that fails to draw must not hold up the reads.
    subscribeVenueBudget: (listener) => subscribe(() => attempt(listener)),

    venueBudgetSnapshot: () => ({
      weight: ledger.weightAt(currentTime()),
      queued: queue.length,
      queuedWeight: queue.reduce((sum, { weight }) => sum + weight, 0),
      backoffUntil: currentTime() < backoffEnd ? backoffEnd : 0,
      level,
      probeOut,
    }),
  };
}

function ceilingFor(weight: number, forExits: boolean | undefined): number {
  if (forExits) return VENUE_EXIT_LINE;
  return weight > LIGHT_WEIGHT ? VENUE_DEAR_CEILING : VENUE_CEILING;
}

function refuse(reason: VenueHoldReason, retryAt: number | null): Verdict {
  return { kind: 'refuse', error: new VenueHeldError(reason, retryAt) };
}

function byPriority(queue: readonly QueuedRead[]): QueuedRead[] {
  return [
    ...queue.filter(({ priority }) => priority === 'essential'),
    ...queue.filter(({ priority }) => priority === 'deferrable'),
  ];
}
