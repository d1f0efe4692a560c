import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { api } from '@/core/backend/api';
import { runAuthBoundaryResetters } from '@/core/boundaryResetters';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { hydrateFollows, isFollowing, useFollows } from './follows';

type Answer = { error?: unknown };

const sent: {
  call: string;
  answer: (answer: Answer | Promise<Answer>) => void;
  signal: AbortSignal;
}[] = [];
const { toggle } = useFollows.getState();
const isFollowed = (wallet: string) => isFollowing(useFollows.getState().followed, wallet);
const kept = () => queryClient.getQueryData<{ wallets: string[] }>(queryKeys.follows)?.wallets;
const settled = () => new Promise((resolve) => setImmediate(resolve));

async function answer(reply: Answer | Promise<Answer> = {}) {
  sent.at(-1)!.answer(reply);
  await settled();
}

beforeEach(() => {
  for (const method of ['PUT', 'DELETE'] as const) {
    vi.spyOn(api, method).mockImplementation(
      ((
        _path: string,
        { params, signal }: { params: { path: { wallet: string } }; signal: AbortSignal },
      ) =>
        new Promise<Answer>((resolve) =>
          sent.push({ call: `${method} ${params.path.wallet}`, answer: resolve, signal }),
        )) as never,
    );
  }
  queryClient.setQueryData(queryKeys.follows, { wallets: ['0xb'] });
});

afterEach(() => {
  runAuthBoundaryResetters();
  queryClient.clear();
  sent.length = 0;
});

const calls = () => sent.map(({ call }) => call);

test('the last wish wins, with one request at a time for each trader', async () => {
  toggle('0xa');
  toggle('0xa');
  toggle('0xa');
  toggle('0xb');
  expect(calls()).toEqual(['PUT 0xa', 'PUT 0xb']);
  toggle('0xa');
  expect(isFollowed('0xa')).toBe(false);
  sent[0]!.answer({});
  await settled();
  expect(calls()).toEqual(['PUT 0xa', 'PUT 0xb', 'DELETE 0xa']);
  await answer();
  expect(calls()).toHaveLength(3);
  expect(kept()).toEqual(['0xb']);
});

test.each([
  ['is refused', () => ({ error: {} })],
  ['has no answer', () => Promise.reject(new Error('offline'))],
])('a follow that %s goes back', async (_, reply) => {
  toggle('0xa');
  expect(isFollowed('0xa')).toBe(true);
  await answer(reply());
  expect(isFollowed('0xa')).toBe(false);
  toggle('0xa');
  await answer();
  expect([isFollowed('0xa'), kept()]).toEqual([true, ['0xb', '0xa']]);
});

test('a list undoes no tap that is on its way', async () => {
  hydrateFollows(['0xb', '0xc']);
  toggle('0xa');
  toggle('0xb');
  hydrateFollows(['0xb']);
  expect(['0xa', '0xb', '0xc'].map(isFollowed)).toEqual([true, false, false]);
  await answer();
  sent[0]!.answer({});
  await settled();
  hydrateFollows([]);
  expect(isFollowed('0xa')).toBe(false);
});

test('a list that was asked for before the tap does not come after it', async () => {
  let list!: (wallets: object) => void;
  const reading = queryClient.fetchQuery({
    queryKey: queryKeys.follows,
    queryFn: () => new Promise<object>((resolve) => (list = resolve)),
    staleTime: 0,
  });
  reading.catch(() => {});
  toggle('0xa');
  await answer();
  list({ wallets: ['0xb'] });
  await settled();
  expect(kept()).toEqual(['0xb', '0xa']);
});

test('nothing of a person who signs out is left for the next one', async () => {
  toggle('0xa');
  toggle('0xa');
  runAuthBoundaryResetters();
  expect([isFollowed('0xa'), sent[0]!.signal.aborted]).toEqual([false, true]);
  toggle('0xa');
  sent[0]!.answer({ error: {} });
  await settled();
  expect([isFollowed('0xa'), calls()]).toEqual([true, ['PUT 0xa', 'PUT 0xa']]);
});
