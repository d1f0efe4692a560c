import { expect, test } from 'vitest';
import { relaySignedOutcome } from './relaySignedOutcome';

const refusal = { error: { code: 'CONFLICT', message: 'Too late.', retryable: false } };
const repeated = { error: { ...refusal.error, message: 'Invalid nonce' } };
const answer = (status: number, error?: unknown) => async () => ({ error, response: { status } });

test.each<[string, () => Promise<object>, string]>([
  ['a refusal in words', answer(409, refusal), 'VorloApiError'],
  ['the same words beside a 502', answer(502, refusal), 'RelayTimeoutError'],
  ['the refusal of a copy that the HTTP client sent', answer(409, repeated), 'RelayTimeoutError'],
  ['a refusal without words', answer(400, {}), 'RelayTimeoutError'],
  ['no answer', () => Promise.reject(new TypeError('network')), 'RelayTimeoutError'],
])('%s', async (_, send, name) => {
  await expect(relaySignedOutcome(send)).rejects.toMatchObject({ name });
});

test('an answer is handed on', async () => {
  expect(await relaySignedOutcome(async () => ({ data: { amount: '5' } }))).toEqual({
    amount: '5',
  });
});
