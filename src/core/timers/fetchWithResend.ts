import { quietly } from '../quietly';
import {
  abortError,
  FetchDeadlineError,
  fetchLabel,
  fetchWhole,
  type FetchInput,
} from './deadlines';
import { clearSure, sureTimeout } from './sureTimers';

export interface ResendOptions {
  /** When further sends are due, in milliseconds from the first. */
  atMs: readonly number[];
  /** A timed send aborts those in flight. */
  replace?: boolean;
  /** Asked before each timed send; false skips that one. */
  mayResend?: () => boolean;
  /** Told before each further send, with the number of sends made so far. */
  onResend?: (count: number) => void;
  /** Told when a further send fails; the first send has index 0. */
  onResendFailed?: (index: number, error: unknown) => void;
}

/**
 * Sends the same read again while the first is still out, and answers whichever is whole first.
 * For reads alone: an order sent through here is several orders.
 */
export function fetchWithResend(
  input: FetchInput,
  init: RequestInit | undefined,
  deadlineMs: number,
  { atMs, replace = false, mayResend, onResend, onResendFailed }: ResendOptions,
): Promise<Response> {
  const caller = init?.signal;
  if (caller?.aborted) return Promise.reject(abortError());

  return new Promise((resolve, reject) => {
    const sendLimit = 1 + atMs.length;
    const inFlight = new Set<AbortController>();
    let sends = 0;
    let settled = false;
    let firstFailure: { error: unknown } | undefined;

    const settle = (deliver: () => void) => {
      if (settled) return;
      settled = true;
      timers.forEach(clearSure);
      caller?.removeEventListener('abort', onCallerAbort);
      deliver();
      abortInFlight();
    };

    const abortInFlight = () => {
      const aborted = [...inFlight];
      inFlight.clear();
      aborted.forEach((controller) => controller.abort());
    };

    const send = async () => {
      const index = sends++;
      const own = new AbortController();
      inFlight.add(own);
      try {
        const answer = await fetchWhole(input, { ...init, signal: own.signal });
        if (!inFlight.delete(own)) return;
        settle(() => resolve(answer));
      } catch (error) {
        // No longer in flight: it was given up, and its failure says nothing.
        if (!inFlight.delete(own)) return;
        if (index > 0) quietly(() => onResendFailed?.(index, error));
        firstFailure ??= { error };
        if (sends < sendLimit) resend();
        else if (inFlight.size === 0) settle(() => reject(firstFailure?.error));
      }
    };

    const resend = () => {
      quietly(() => onResend?.(sends));
      void send();
    };

    const timedResend = () => {
      if (settled || sends >= sendLimit) return;
      if (quietly(() => mayResend?.()) === false) return;
      if (replace) abortInFlight();
      resend();
    };

    const onCallerAbort = () => settle(() => reject(abortError()));
    const onDeadline = () =>
      settle(() => reject(new FetchDeadlineError(fetchLabel(input), deadlineMs)));

    const timers = [
      ...atMs.map((offset) => sureTimeout(timedResend, offset)),
      sureTimeout(onDeadline, deadlineMs),
    ];
    caller?.addEventListener('abort', onCallerAbort);
    void send();
  });
}
