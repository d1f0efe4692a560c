import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { api } from '@/core/backend/api';
import { utf8Hex } from '@/lib/hex';
import { linkPrimaryWalletWithRetry, personalSignViaProvider } from './walletLink';

const post = vi.spyOn(api, 'POST');
const signMessage = vi.fn(async () => '0xsigned');
const request = {
  walletAddress: '0xAB',
  provider: 'privy',
  signMessage,
  isWanted: () => true,
} as const;

let challenges = 0;
beforeEach(() => {
  challenges = 0;
  post.mockReset();
  signMessage.mockClear();
  vi.useFakeTimers();
});
afterEach(() => vi.useRealTimers());

function answer(sessions: object[]) {
  post.mockImplementation(async (path) => {
    const challenge = { subject: 'anna', nonce: `n${challenges + 1}`, chainId: 42161.9 };
    if (path === '/v1/auth/session') return sessions.shift() as never;
    challenges += 1;
    return { data: challenge } as never;
  });
}

test('the wallet signs the text that the backend builds too, for each attempt a new one', async () => {
  answer([{ error: {} }, { error: {} }, {}]);
  const linked = linkPrimaryWalletWithRetry(request);
  await vi.advanceTimersByTimeAsync(1000 + 2000);
  await linked;
  expect(signMessage.mock.calls).toEqual(
    ['n1', 'n2', 'n3'].map((nonce) => [
      `Vorlo wallet link\nsubject: anna\nnonce: ${nonce}\nchain: 42161`,
    ]),
  );
  expect(post).toHaveBeenLastCalledWith('/v1/auth/session', {
    body: { walletAddress: '0xAB', provider: 'privy', nonce: 'n3', signature: '0xsigned' },
  });
});

test('the third refusal is the last', async () => {
  answer([{ error: {} }, { error: {} }, { error: {} }]);
  const linked = expect(linkPrimaryWalletWithRetry(request)).rejects.toThrow(
    'Could not verify wallet ownership.',
  );
  await vi.advanceTimersByTimeAsync(60_000);
  await linked;
  expect(challenges).toBe(3);
});

test('nobody who has signed out is asked again', async () => {
  answer([{ error: {} }, {}]);
  const linked = expect(
    linkPrimaryWalletWithRetry({ ...request, isWanted: () => false }),
  ).rejects.toThrow('Could not verify wallet ownership.');
  await vi.advanceTimersByTimeAsync(60_000);
  await linked;
  expect(challenges).toBe(1);
});

test.each([129, 131])('a signature of %i digits is none', async (digits) => {
  const provider = { request: async () => `0x${'a'.repeat(digits)}` };
  await expect(personalSignViaProvider(provider, '0xab', 'text')).rejects.toThrow('invalid');
});

test('a wallet is given the bytes of the text', () => {
  expect(utf8Hex('é\n')).toBe('0xc3a90a');
});
