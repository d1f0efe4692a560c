/*
 * Drives `fetchWithResend` by hand against a fake `fetch` and a fake clock. Each call of the fake
 * adds an entry to `sends`, in the order the sends went out, and through it a test answers or
 * fails that one send and sees whether it was aborted. Moving the clock brings the timed sends and
 * the deadline.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { fetchWithResend, type ResendOptions } from './fetchWithResend';

interface Send {
  signal: AbortSignal;
  answer(text: string): void;
  fail(message: string): void;
}

let sends: Send[];

beforeEach(() => {
  vi.useFakeTimers();
  sends = [];
  vi.stubGlobal(
    'fetch',
    (_: string, { signal }: { signal: AbortSignal }) =>
      new Promise<Response>((resolve, reject) => {
        const fail = (message: string) => reject(new Error(message));
        // An abort rejects just as a failure does, so the code under test has to tell a send it
        // gave up from one that failed by itself.
        signal.addEventListener('abort', () => fail('aborted'));
        sends.push({ signal, fail, answer: (text) => resolve(new Response(text)) });
      }),
  );
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * Both outcomes become a string, so a rejection that comes before a test awaits it is already
 * handled.
 */
const read = (options: ResendOptions, signal?: AbortSignal) =>
  fetchWithResend('http://venue/info', { signal }, 5000, options).then(
    (answer) => answer.text(),
    (error: Error) => `${error.name}: ${error.message}`,
  );

test('the first whole answer wins and ends the other sends', async () => {
  const outcome = read({ atMs: [100, 200] });
  await vi.advanceTimersByTimeAsync(1000);
  expect(sends).toHaveLength(3);
  sends[1]!.answer('second');
  expect(await outcome).toBe('second');
  // The winner leaves the in-flight set before the rest are aborted, so its own signal stays
  // untouched.
  expect(sends.map(({ signal }) => signal.aborted)).toEqual([true, false, true]);
  expect(vi.getTimerCount()).toBe(0);
});

test('a failed send is followed by the next at once; when all have failed, the first failure counts', async () => {
  const onResend = vi.fn();
  const onResendFailed = vi.fn(() => {
    throw new Error('a watcher in trouble');
  });
  const outcome = read({ atMs: [100, 200], onResend, onResendFailed });
  sends[0]!.fail('first');
  await vi.advanceTimersByTimeAsync(0);
  expect(sends).toHaveLength(2);
  await vi.advanceTimersByTimeAsync(1000);
  // The failure at 0 ms brought the second send forward, so 100 ms brings the third and 200 ms
  // finds the limit of three reached.
  expect(sends).toHaveLength(3);
  // This settles nothing yet, as the second send is still out.
  sends[2]!.fail('third');
  sends[1]!.fail('second');
  expect(await outcome).toBe('Error: first');
  expect(onResend.mock.calls).toEqual([[1], [2]]);
  expect(onResendFailed.mock.calls.map(([index]: unknown[]) => index)).toEqual([2, 1]);
});

test('a replacing send gives up the one in flight, whose failure then says nothing', async () => {
  const onResendFailed = vi.fn();
  const outcome = read({ atMs: [100, 200], replace: true, onResendFailed });
  await vi.advanceTimersByTimeAsync(200);
  expect(sends.map(({ signal }) => signal.aborted)).toEqual([true, true, false]);
  sends[2]!.answer('last');
  expect(await outcome).toBe('last');
  expect(onResendFailed).not.toHaveBeenCalled();
});

test('a send that may not go is skipped, and the next is asked for again', async () => {
  const mayResend = vi.fn().mockReturnValueOnce(false).mockReturnValueOnce(true);
  void read({ atMs: [100, 200], mayResend });
  await vi.advanceTimersByTimeAsync(100);
  expect(sends).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(100);
  expect(sends).toHaveLength(2);
});

test('the deadline and the caller end every send', async () => {
  const late = read({ atMs: [100] });
  await vi.advanceTimersByTimeAsync(5000);
  expect(await late).toBe('FetchDeadlineError: http://venue/info: no answer within 5000 ms');
  const caller = new AbortController();
  const left = read({ atMs: [100] }, caller.signal);
  caller.abort();
  expect(await left).toBe('AbortError: Aborted');
  // Three sends in all: two of the late read, at 0 and 100 ms, and one of the read whose caller
  // left before 100 ms.
  expect(sends.every(({ signal }) => signal.aborted)).toBe(true);
});
