import {
  environmentManager,
  focusManager,
  QueryClient,
  QueryObserver,
} from '@tanstack/react-query';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { rereadUntilAnswered } from './rereadUntilAnswered';

let client: QueryClient;
let end: () => void;
let readAt: number[];
let failure: unknown;

beforeEach(() => {
  vi.useFakeTimers({ now: 0 });
  vi.spyOn(Math, 'random').mockReturnValue(0);
  environmentManager.setIsServer(() => false);
  focusManager.setFocused(true);
  client = new QueryClient({ defaultOptions: { queries: { retry: 0, staleTime: 15_000 } } });
  end = rereadUntilAnswered(client);
  readAt = [];
  failure = new Error('502');
});
afterEach(() => {
  end();
  client.clear();
  focusManager.setFocused(undefined);
  vi.restoreAllMocks();
  vi.useRealTimers();
});

const look = (options: { retry?: boolean } = {}) =>
  new QueryObserver(client, {
    queryKey: ['fee'],
    async queryFn() {
      readAt.push(Date.now() / 1000);
      if (failure) throw failure;
      return 'answer';
    },
    ...options,
  }).subscribe(() => {});

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

test('what has failed is read again ever more rarely, until it is answered or nobody looks', async () => {
  const leave = look();
  await pass(91);
  expect(readAt).toEqual([0, 2, 6, 14, 30, 60, 90]);
  failure = null;
  await pass(300);
  expect(readAt.splice(0).slice(7)).toEqual([120]);
  failure = new Error('502');
  await client.refetchQueries();
  await pass(3);
  expect(readAt).toEqual([391, 393]);
  leave();
  await pass(300);
  expect(readAt).toHaveLength(2);
});

test('in the background nothing is, and at the return to the front at once', async () => {
  look();
  await pass(1);
  focusManager.setFocused(false);
  await pass(300);
  expect(readAt).toEqual([0]);
  focusManager.setFocused(true);
  await pass(0);
  expect(readAt).toEqual([0, 301]);
});

test.each([
  ['a clear refusal', {}, { retryable: false }],
  ['a read that wants one try', { retry: false }, new Error('502')],
])('%s is not repeated', async (_, options, error) => {
  failure = error;
  look(options);
  await pass(300);
  expect(readAt).toEqual([0]);
});
