import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { fetchWholeWithDeadline, fetchWithDeadline, isFetchDeadlineError } from './deadlines';

const fetchStub = vi.fn<typeof fetch>();

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('fetch', fetchStub);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const URL_TEXT = 'http://backend/v1/me';

/** A body that ends, cut short, when its request is aborted: what the phone does. */
const stallingAnswer = (signal: AbortSignal): Response =>
  ({
    status: 200,
    text: () =>
      new Promise((resolve) => signal.addEventListener('abort', () => resolve('{"cut":'))),
  }) as Response;

test.each([
  ['no head', () => new Promise<Response>(() => {})],
  [
    'a body that stalls',
    async (_: unknown, init?: RequestInit) => stallingAnswer(init!.signal as AbortSignal),
  ],
])('%s: the exchange ends at the deadline', async (_, answer) => {
  fetchStub.mockImplementation(answer);
  const outcome = fetchWholeWithDeadline(URL_TEXT, undefined, 500).catch((error) => error);
  await vi.advanceTimersByTimeAsync(499);
  const signal = fetchStub.mock.lastCall![1]!.signal!;
  expect(signal.aborted).toBe(false);
  await vi.advanceTimersByTimeAsync(1);
  expect(signal.aborted).toBe(true);
  const error = await outcome;
  expect(error).toMatchObject({
    message: `${URL_TEXT}: no answer within 500 ms`,
    deadlineMs: 500,
  });
  expect(isFetchDeadlineError({ name: error.name })).toBe(true);
});

test("a caller's own abort is told from a deadline, and ends the exchange", async () => {
  fetchStub.mockImplementation(() => new Promise(() => {}));
  const caller = new AbortController();
  const outcome = fetchWithDeadline(URL_TEXT, { signal: caller.signal }, 500);
  caller.abort();
  await expect(outcome).rejects.toMatchObject({ name: 'AbortError' });
  expect(fetchStub.mock.lastCall![1]!.signal!.aborted).toBe(true);

  fetchStub.mockClear();
  const again = fetchWithDeadline(URL_TEXT, { signal: caller.signal }, 500);
  await expect(again).rejects.toMatchObject({ name: 'AbortError' });
  expect(fetchStub).not.toHaveBeenCalled();
});

test('an answer without a body passes, and a failure of the network comes through unchanged', async () => {
  fetchStub.mockResolvedValueOnce(new Response(null, { status: 204, headers: { Date: 'today' } }));
  const answer = await fetchWholeWithDeadline(URL_TEXT, undefined, 500);
  expect([answer.status, answer.headers.get('Date'), await answer.text()]).toEqual([
    204,
    'today',
    '',
  ]);
  const broken = new TypeError('Failed to fetch');
  fetchStub.mockRejectedValueOnce(broken);
  await expect(fetchWholeWithDeadline(URL_TEXT, undefined, 500)).rejects.toBe(broken);
  expect(vi.getTimerCount()).toBe(0);
});
