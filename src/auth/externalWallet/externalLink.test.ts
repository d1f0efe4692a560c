import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { api } from '@/core/backend/api';
import { linkExternalWalletWithRetry } from './externalLink';

const post = vi.spyOn(api, 'POST');

const refusal = (status: number, code: string, message: string) =>
  ({ error: { error: { code, message, retryable: false } }, response: { status } }) as never;

beforeEach(() => {
  post.mockReset();
  vi.useFakeTimers();
});
afterEach(() => void vi.useRealTimers());

test('a backend that is away is asked again, at growing distances', async () => {
  const asked: number[] = [];
  post.mockImplementation(async () => {
    asked.push(Date.now());
    return refusal(503, 'UNKNOWN', 'away');
  });
  const linked = expect(linkExternalWalletWithRetry('0xab', () => true)).rejects.toThrow('away');
  await vi.runAllTimersAsync();
  await linked;
  const pauses = asked.slice(1).map((at, index) => at - asked[index]!);
  expect(pauses).toEqual([1500, 3000, 6000, 12_000, 12_000]);
});

test.each([
  ['a gateway', { error: {}, response: { status: 502 } }],
  ["a gateway's limit", { error: { error: 'Too many requests' }, response: { status: 429 } }],
  [
    'a limit',
    { error: { error: { code: 'RATE_LIMITED', retryable: true } }, response: { status: 429 } },
  ],
])('%s in the way refuses nobody for good', async (_, answer) => {
  post.mockResolvedValueOnce(answer as never).mockResolvedValueOnce({ data: {} } as never);
  const linked = linkExternalWalletWithRetry('0xab', () => true);
  await vi.runAllTimersAsync();
  await expect(linked).resolves.toEqual({});
});

test('a refusal is final', async () => {
  post.mockResolvedValue(refusal(403, 'FORBIDDEN', 'Not your wallet.'));
  await expect(linkExternalWalletWithRetry('0xab', () => true)).rejects.toMatchObject({
    name: 'ExternalLinkRefusedError',
    message: 'Not your wallet.',
  });
  expect(post).toHaveBeenCalledOnce();
});
