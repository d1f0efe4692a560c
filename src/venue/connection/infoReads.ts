import type { VenueReadFamily } from '@/core/reports/venueReadFamilies';
import {
  fetchLongWithDeadline,
  fetchWholeWithDeadline,
  isNetworkFailure,
  READ_DEADLINE_MS,
} from '@/core/timers/deadlines';
import { fetchWithResend, type ResendOptions } from '@/core/timers/fetchWithResend';
import { createListeners } from '@/lib/listeners';
import type { Bill, ReadPriority, RequestBudget } from './requestBudget';
import {
  venueAnsweredWeight,
  venueInfoWeight,
  venueReadFamily,
  type InfoRequest,
} from './requestWeight';
import type { VenueTime } from './time';

/** Right after a long absence the phone's network is slow to wake: every read may be sent again. */
const RESUME_RESEND_AT_MS = [2000, 4500];
/** Copies asked for by a caller stay at home while more reads than these are out. */
const RESEND_MAX_READS_IN_FLIGHT = 3;
/** What a read weighs whose answer may have 2000 rows. */
const LONG_ANSWER_WEIGHT = 120;
/** They are half a megabyte and more: over a slow network that takes longer than any other read. */
const LONG_BODY_DEADLINE_MS = 60_000;

export interface InfoReadOptions {
  /**
   * For the whole answer, all copies included, from the moment of sending. Without one, a list of up
   * to 2000 rows may come slowly, once it comes.
   */
  deadlineMs?: number;
  /** Default "immediate": counted, but neither held nor refused. */
  priority?: ReadPriority;
  /** An exit would have to read it, if it were missing: it may use the room that is left to exits. */
  forExits?: boolean;
  /** Reads with one key share one request while it waits in the queue. Default: URL and body. */
  budgetKey?: string;
  /** Rather fail at once than wait. */
  poll?: boolean;
  signal?: AbortSignal;
  /** Milliseconds since the epoch before which the read is not sent. */
  notBefore?: number;
  /** Longest stay in the queue. */
  maxWaitMs?: number;
  /** So many rows are known to come, where the venue bills by them: room for those is enough. */
  expectedRows?: number;
  /** When copies go out while no answer has come, counted from the first. */
  resendAtMs?: readonly number[];
  /** Told once, when the read leaves the phone. */
  onSend?: () => void;
}

/** Answers with any status. Fails with a `VenueHeldError`, an abort, a missed deadline or no network. */
export type PostInfo = (
  url: string,
  request: InfoRequest,
  options?: InfoReadOptions,
) => Promise<Response>;

export interface InfoReads {
  postInfoBounded: PostInfo;
  /** Told of every answer, whatever its status, and when its request was sent. */
  onInfoAnswer(listener: (response: Response, sentAtMs: number) => void): void;
  readsInFlight(): number;
  openResumeWindow(durationMs: number): void;
  resumeWindowLeftMs(): number;
}

interface InfoReadsNeeds {
  time: VenueTime;
  budget: RequestBudget;
  /** Told of every read that the venue refused for its weight. */
  onThrottled(family: VenueReadFamily): void;
}

/** The one way to the venue's information endpoint: it takes each read through the request budget. */
export function createInfoReads({ time, budget, onThrottled }: InfoReadsNeeds): InfoReads {
  const { subscribe, tell } = createListeners<[response: Response, sentAtMs: number]>();
  let reads = 0;
  let resumeWindowEnd = 0;

  function resendPlan(
    weight: number,
    { priority, resendAtMs = [] }: InfoReadOptions,
  ): ResendOptions | null {
    const fits = () => priority === 'immediate' || budget.venueCopyAllowed(weight);
    if (time.now() < resumeWindowEnd) {
      return { atMs: RESUME_RESEND_AT_MS, replace: true, mayResend: fits };
    }
    if (resendAtMs.length === 0) return null;
    return {
      atMs: resendAtMs,
      mayResend: () => reads <= RESEND_MAX_READS_IN_FLIGHT && fits(),
    };
  }

  async function transfer(
    url: string,
    init: RequestInit,
    weight: number,
    options: InfoReadOptions,
  ): Promise<Response> {
    const { deadlineMs = READ_DEADLINE_MS } = options;
    const plan = resendPlan(weight, options);
    if (!plan && !options.deadlineMs && weight >= LONG_ANSWER_WEIGHT) {
      return fetchLongWithDeadline(url, init, deadlineMs, LONG_BODY_DEADLINE_MS);
    }
    if (!plan) return fetchWholeWithDeadline(url, init, deadlineMs);

    const copies: Bill[] = [];
    return fetchWithResend(url, init, deadlineMs, {
      ...plan,
      onResend: () => copies.push(budget.noteVenueCopy(weight)),
      onResendFailed: (index, error) => {
        if (isNetworkFailure(error)) copies[index - 1]?.lower(0);
      },
    });
  }

  return {
    postInfoBounded(url, request, callerOptions = {}) {
      const options = { ...callerOptions, priority: callerOptions.priority ?? 'immediate' };
      const { budgetKey, poll = false, signal, notBefore = 0, maxWaitMs = -1, onSend } = options;
      const { expectedRows = NaN } = options;
      const body = JSON.stringify(request);
      const weight = venueInfoWeight(request, time.now());

      const read = {
        key: budgetKey ?? `${url}|${body}`,
        weight,
        expectedWeight: venueAnsweredWeight(request, expectedRows) ?? undefined,
        priority: options.priority,
        forExits: options.forExits,
        poll,
        signal,
        notBefore,
        maxWaitMs: maxWaitMs < 0 ? Infinity : maxWaitMs,
      };
      return budget.venueRequest(read, async (ownSignal, bill) => {
        const init = {
          method: 'POST',
          headers: { 'Content-Type': 'application/json' },
          body,
          signal: ownSignal,
        };
        reads += 1;
        const sentAt = time.now();
        try {
          onSend?.();
        } catch {
          // Whoever watches a read must not keep it from going out.
        }
        let response: Response;
        try {
          response = await transfer(url, init, weight, options);
        } catch (error) {
          if (isNetworkFailure(error)) bill.lower(0);
          throw error;
        } finally {
          reads -= 1;
          time.pump();
        }
        tell(response, sentAt);
        if (response.status === 429) onThrottled(venueReadFamily(request));
        if (response.ok) billAnsweredRows(response, request, bill);
        else billRows(0, request, bill);
        return response;
      });
    },
    onInfoAnswer: subscribe,
    readsInFlight: () => reads,
    openResumeWindow: (durationMs) => {
      resumeWindowEnd = time.now() + durationMs;
    },
    resumeWindowLeftMs: () => Math.max(0, resumeWindowEnd - time.now()),
  };
}

/** The venue bills some reads by what it answered, which is known once the caller reads the rows. */
function billAnsweredRows(response: Response, request: InfoRequest, bill: Bill) {
  if (venueAnsweredWeight(request, 0) === null) return;
  const readJson = response.json.bind(response);
  response.json = async () => {
    const rows: unknown = await readJson();
    if (Array.isArray(rows)) billRows(rows.length, request, bill);
    return rows;
  };
}

/** An answer that is an error has none: billed in full, a few would keep the next try waiting. */
const billRows = (rows: number, request: InfoRequest, bill: Bill) =>
  bill.lower(venueAnsweredWeight(request, rows) ?? NaN);
