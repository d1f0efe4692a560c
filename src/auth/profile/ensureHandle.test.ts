import { beforeEach, expect, test, vi } from 'vitest';
import { api } from '@/core/backend/api';
import { advanceIntentSession } from '@/core/intentSession';
import { ensureHandle } from './ensureHandle';

const get = vi.spyOn(api, 'GET');
const post = vi.spyOn(api, 'POST');

/** What `/v1/me` answers, and whether names are free. */
function backend(me: object, isFree = true) {
  get.mockResolvedValue(me as never);
  post.mockImplementation(async (path) => {
    const data = path === '/v1/me/handle/check' ? { available: isFree } : {};
    return { data } as never;
  });
}

const claimed = () =>
  post.mock.calls
    .filter(([path]) => path === '/v1/me/handle/claim')
    .map(([, options]) => (options as { body: { handle: string } }).body.handle);

beforeEach(() => {
  get.mockReset();
  post.mockReset();
});

test.each([
  ['a profile without a name', { data: { profile: {} } }, 1, true],
  ['no profile yet', { error: {}, response: { status: 404 } }, 1, true],
  ['a name', { data: { profile: { handle: 'Anna' } } }, 0, true],
  ['a profile that is missing', { data: { profile: null } }, 0, false],
  ['a read that failed', { error: {}, response: { status: 500 } }, 0, false],
])('%s', async (_, me, claims, isSettled) => {
  backend(me);
  expect(await ensureHandle()).toBe(isSettled);
  expect(claimed()).toHaveLength(claims);
});

test('when all names are taken, a number makes one', async () => {
  backend({ data: { profile: {} } }, false);
  await ensureHandle();
  expect(claimed()).toEqual([expect.stringMatching(/^[A-Z][a-z]+[A-Z][a-z]+[1-9]\d\d$/)]);
});

test('a name that was sought for somebody who has gone is not given to the next', async () => {
  backend({ data: { profile: {} } });
  get.mockImplementation(async () => {
    advanceIntentSession();
    return { data: { profile: {} } } as never;
  });
  await ensureHandle();
  expect(claimed()).toEqual([]);
});

const INTERNAL = { code: 'INTERNAL', message: 'Try again.', retryable: true };

test.each([
  ['an answer that was lost', () => Promise.reject(new TypeError('Failed to fetch'))],
  ['a fault of the backend', async () => ({ error: { error: INTERNAL } })],
])('nobody is named twice: neither by two at once, nor after %s', async (_, answer) => {
  const profile: { handle?: string } = {};
  backend({ data: { profile } });
  post.mockImplementation((async (path: string, options: { body: { handle: string } }) => {
    if (path === '/v1/me/handle/check') return { data: { available: true } };
    profile.handle = options.body.handle;
    return answer();
  }) as never);
  expect(await Promise.all([ensureHandle(), ensureHandle()])).toEqual([false, true]);
  expect(claimed()).toHaveLength(1);
});
