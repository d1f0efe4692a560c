import { clearSure, pumpTimers, sureTimeout } from './sureTimers';

export const READ_DEADLINE_MS = 10_000;
export const CANDLE_DEADLINE_MS = 15_000;
export const API_DEADLINE_MS = 15_000;
export const AUTH_TOKEN_DEADLINE_MS = 10_000;
export const ORDER_PREP_DEADLINE_MS = 20_000;
/** For preparations that must first move margin onto a market's lane. */
export const MARGIN_ROUTE_PREP_DEADLINE_MS = 30_000;
/** For backend paths that hand a signed action on to the venue. */
export const SIGNED_RELAY_DEADLINE_MS = 45_000;

export type FetchInput = string | URL | Request;

export class FetchDeadlineError extends Error {
  override name = 'FetchDeadlineError';

  constructor(
    label: string,
    readonly deadlineMs: number,
  ) {
    super(`${label}: no answer within ${deadlineMs} ms`);
  }
}

/** True too for an error that lost its type on the way. */
export const isFetchDeadlineError = (value: unknown): boolean =>
  isNamed(value, 'FetchDeadlineError');

/** How the phone's own `fetch` begins whatever it fails with. */
const PHONE_FAILURE = 'fetch failed: ';

/**
 * True for an exchange that never reached its peer. A browser's `fetch` fails with a `TypeError`
 * then, and so does a slip in our own code: ask only about what an exchange itself failed with. The
 * phone's has no class of its own.
 */
export const isNetworkFailure = (error: unknown): boolean =>
  error instanceof TypeError || (error instanceof Error && error.message.startsWith(PHONE_FAILURE));

export const RELAY_TIMEOUT_MSG =
  "The venue didn't answer in time — this may still go through. Check your positions and orders before retrying.";
export const PREPARATION_TIMEOUT_MSG = "Couldn't reach the venue. Nothing was sent.";

/** A signed action got no usable answer: it may still have gone through. */
export class RelayTimeoutError extends Error {
  override name = 'RelayTimeoutError';

  constructor(message = RELAY_TIMEOUT_MSG) {
    super(message);
  }
}

/** True too for an error that lost its type on the way. */
export const isRelayTimeoutError = (value: unknown): boolean => isNamed(value, 'RelayTimeoutError');

/** An action did not reach its signature in time: nothing was signed or sent. */
export class PreparationTimeoutError extends Error {
  override name = 'PreparationTimeoutError';

  constructor(message = PREPARATION_TIMEOUT_MSG) {
    super(message);
  }
}

export const isNamed = (value: unknown, name: string): boolean =>
  typeof value === 'object' && value !== null && 'name' in value && value.name === name;

/** What a wait ends with when its caller gave it up. */
export function abortError(): Error {
  const error = new Error('Aborted');
  error.name = 'AbortError';
  return error;
}

/** The deadline covers the wait for the head of the answer. Reading its body is not bounded. */
export const fetchWithDeadline = (
  input: FetchInput,
  init: RequestInit | undefined,
  deadlineMs: number,
): Promise<Response> => withinDeadline(input, init, deadlineMs, (own) => fetch(input, own));

/** The deadline covers the whole answer: its body is here when this resolves. */
export const fetchWholeWithDeadline = (
  input: FetchInput,
  init: RequestInit | undefined,
  deadlineMs: number,
): Promise<Response> => withinDeadline(input, init, deadlineMs, (own) => fetchWhole(input, own));

/** The same for a long answer: once its head is here, the body has a deadline of its own. */
export const fetchLongWithDeadline = (
  input: FetchInput,
  init: RequestInit | undefined,
  deadlineMs: number,
  bodyDeadlineMs: number,
): Promise<Response> =>
  withinDeadline(input, init, deadlineMs, (own, restart) =>
    fetchWhole(input, own, () => restart(bodyDeadlineMs)),
  );

/** An answer with its body already read, as text. */
export async function fetchWhole(
  input: FetchInput,
  init: RequestInit,
  onHead?: () => void,
): Promise<Response> {
  const answer = await fetch(input, init);
  onHead?.();
  const { status, statusText, headers } = answer;
  // Null for an empty body: some statuses allow no text, not even an empty one.
  return new Response((await answer.text()) || null, { status, statusText, headers });
}

async function withinDeadline<T>(
  input: FetchInput,
  init: RequestInit | undefined,
  deadlineMs: number,
  exchange: (init: RequestInit, restart: (deadlineMs: number) => void) => Promise<T>,
): Promise<T> {
  const caller = init?.signal;
  if (caller?.aborted) throw abortError();

  const own = new AbortController();
  let giveUp!: (reason: Error) => void;
  // Not left to the exchange: on the phone an aborted body may never end, or end as if it were whole.
  const givenUp = new Promise<never>((_, reject) => {
    giveUp = (reason) => {
      reject(reason);
      own.abort();
    };
  });
  const onCallerAbort = () => giveUp(abortError());
  caller?.addEventListener('abort', onCallerAbort);
  const start = (ms: number) =>
    sureTimeout(() => giveUp(new FetchDeadlineError(fetchLabel(input), ms)), ms);
  let timer = start(deadlineMs);
  const restart = (ms: number) => {
    if (own.signal.aborted) return;
    clearSure(timer);
    timer = start(ms);
  };
  try {
    return await Promise.race([exchange({ ...init, signal: own.signal }, restart), givenUp]);
  } finally {
    clearSure(timer);
    caller?.removeEventListener('abort', onCallerAbort);
    // Timers that the platform held back while the request was out run now.
    queueMicrotask(pumpTimers);
  }
}

/** The address, as errors name it. */
export const fetchLabel = (input: FetchInput): string =>
  typeof input === 'object' && 'url' in input ? input.url : String(input);
