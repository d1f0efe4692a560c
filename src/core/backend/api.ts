import type { ErrorBody, ErrorCode, paths } from '@contract/backend';
import createClient, { type Client } from 'openapi-fetch';
import { isText } from '@/lib/checks';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import { env } from '@/settings/hosts';
import {
  API_DEADLINE_MS,
  AUTH_TOKEN_DEADLINE_MS,
  FetchDeadlineError,
  fetchWholeWithDeadline,
  SIGNED_RELAY_DEADLINE_MS,
} from '../timers/deadlines';
import { inTime } from '../timers/inTime';
import { getAuthToken, type AuthToken } from './authToken';

export interface VorloClientOptions {
  baseUrl: string;
  /** Performs one HTTP exchange. */
  fetch: (request: Request) => Promise<Response>;
  /** Waited for without any bound before each request. */
  getAuthToken?: () => AuthToken | Promise<AuthToken>;
}

/**
 * A typed client of the backend. Every call answers `data`, or `error` for a status outside 2xx,
 * beside the `response`; it rejects when there was no answer or an unreadable success.
 */
export function createVorloClient({
  baseUrl,
  fetch,
  getAuthToken: token,
}: VorloClientOptions): Client<paths> {
  const client = createClient<paths>({
    baseUrl,
    async fetch(request) {
      const answer = await fetch(request);
      if (!answer.ok) return withErrorRecord(answer);
      return apiPathOf(request.url) === WITH_GAPS ? answer : withoutGaps(answer);
    },
  });
  if (token) {
    client.use({ onRequest: async ({ request }) => authorize(request, await token()) });
  }
  return client;
}

/**
 * Callers tell a failure by its `error`, so every failure has one: a gateway's empty answer or
 * its HTML page must not pass for a success.
 */
async function withErrorRecord(answer: Response): Promise<Response> {
  const body = await answer.text();
  const { status, statusText } = answer;
  return new Response(isRecordText(body) ? body : '{}', { status, statusText });
}

const isRecordText = (text: string): boolean => isRecord(parsedJson(text));

/**
 * The markets that may be signed for. A null there tells the app that one is missing, and that it has to
 * go by the list on the device. Without the null that market would seem delisted, with its user in it.
 */
const WITH_GAPS = '/v1/hyperliquid/markets';

/** A null in a list. After a name in a record there is a colon. */
const GAP = /[[,]\s*null\s*[\],]/;

/** Whoever goes through a list would break at a row that is null, and hide all others with it. */
async function withoutGaps(answer: Response): Promise<Response> {
  const { status, statusText, headers } = answer;
  const sent = await answer.text();
  const body = GAP.test(sent) ? JSON.stringify(JSON.parse(sent, withoutNull)) : sent;
  return new Response(body || null, { status, statusText, headers });
}

const withoutNull = (_name: string, value: unknown): unknown =>
  Array.isArray(value) ? value.filter((row) => row !== null) : value;

function authorize(request: Request, token: AuthToken): void {
  if (token) request.headers.set('Authorization', `Bearer ${token}`);
}

/** The one way to the backend. Never repeats a request by itself. */
export const api = createVorloClient({
  baseUrl: env.apiBaseUrl,
  fetch: (request) =>
    fetchWholeWithDeadline(
      request,
      { signal: request.signal },
      deadlineForApiPath(apiPathOf(request.url)),
    ),
});

api.use({
  onRequest: async ({ request, schemaPath }) =>
    authorize(
      request,
      isPublicApiRead(request.method, schemaPath)
        ? await authTokenIfReady()
        : await getAuthTokenBounded(),
    ),
});

/** Path templates of the reads that need nobody signed in, and so never wait for a token. */
export const PUBLIC_API_READS: ReadonlySet<string> = new Set([
  '/v1/markets',
  '/v1/markets/{symbol}',
]);

export const isPublicApiRead = (method: string, schemaPath: string): boolean =>
  method.toUpperCase() === 'GET' && PUBLIC_API_READS.has(schemaPath);

/** Concrete paths on which the backend hands a signed action on and waits for the venue. */
const SIGNED_RELAYS = [
  /^\/v1\/positions\/[^/]+\/stops-signed$/,
  /^\/v1\/hyperliquid\/transfer-to-perp\/submit$/,
  /^\/v1\/hyperliquid\/dex-transfer\/submit$/,
  /^\/v1\/hyperliquid\/approve-agent\/submit$/,
  /^\/v1\/hyperliquid\/approve-builder-fee\/submit$/,
  /^\/v1\/orders\/submit-signed$/,
  /^\/v1\/orders\/close-signed$/,
  /^\/v1\/orders\/cancel-signed$/,
  /^\/v1\/deposit\/submit$/,
];

export const deadlineForApiPath = (path: string): number =>
  SIGNED_RELAYS.some((relay) => relay.test(path)) ? SIGNED_RELAY_DEADLINE_MS : API_DEADLINE_MS;

/** The bare path of an address: without scheme, host, query and fragment. */
export const apiPathOf = (url: string): string =>
  url.replace(/^[a-z][a-z\d+.-]*:\/\/[^/?#]*/i, '').replace(/[?#].*$/s, '') || '/';

/** Fails rather than let a request go out in nobody's name while somebody is signed in. */
export const getAuthTokenBounded = async (boundMs = AUTH_TOKEN_DEADLINE_MS): Promise<AuthToken> =>
  inTime(getAuthToken(), boundMs, () => new FetchDeadlineError('auth token', boundMs));

/** The token if it is at hand, else nothing. Never waits, never fails. */
export async function authTokenIfReady(): Promise<AuthToken> {
  try {
    return await Promise.race([getAuthToken(), undefined]);
  } catch {
    return undefined;
  }
}

/** A refusal in the backend's own words, which are shown to the user as they stand. */
export class VorloApiError extends Error {
  override name = 'VorloApiError';
  readonly code: ErrorCode;
  readonly retryable: boolean;

  constructor({ code, message, retryable }: ErrorBody['error']) {
    super(message);
    this.code = code;
    this.retryable = retryable;
  }
}

/** Turns the `error` of an answer into what callers catch. */
export function fail(error: unknown): never {
  throw isErrorBody(error) ? new VorloApiError(error.error) : new Error('Request failed');
}

/** A gateway's `{"error": "…"}` is no refusal of the backend: it has no words for the user. */
const isErrorBody = (error: unknown): error is ErrorBody =>
  isRecord(error) && isRecord(error.error) && typeof error.error.message === 'string';

/** What a call answered, or its failure thrown. For calls whose success carries something. */
export async function answerOf<Data>(
  call: Promise<{ data?: Data; error?: unknown }>,
): Promise<NonNullable<Data>> {
  const { data, error } = await call;
  if (error !== undefined || data == null) fail(error);
  return data;
}

/** The same for a list of rows that have all these texts: see `rowsWith`. */
export const listOf = async <Row extends object>(
  call: Promise<{ data?: Row[]; error?: unknown }>,
  ...names: (keyof Row)[]
): Promise<Row[]> => rowsWith(await answerOf(call), ...names);

/**
 * The rows of a list that have all these texts. One without would break the page that shows it, and hide
 * the others with itself. So would anything else than a list, which is a failure.
 */
export const rowsWith = <Row extends object>(rows: Row[], ...names: (keyof Row)[]): Row[] =>
  Array.isArray(rows)
    ? rows.filter((row) => isRecord(row) && names.every((name) => isText(row[name])))
    : fail(rows);

/** The same, but what the backend does not put into words of its own is told in the given ones. */
export const answerOrTell = <Data>(
  call: Promise<{ data?: Data; error?: unknown }>,
  words: string,
): Promise<NonNullable<Data>> =>
  answerOf(call).catch((cause: unknown) => {
    throw cause instanceof VorloApiError ? cause : new Error(words, { cause });
  });
