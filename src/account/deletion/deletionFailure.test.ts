import { expect, test } from 'vitest';
import { VorloApiError } from '@/core/backend/api';
import { deletionFailure } from './deletionFailure';

const refusal = (code: string, message: string) =>
  new VorloApiError({ code: code as never, message, retryable: false });

test.each([
  [refusal('ACCOUNT_HAS_POSITIONS', 'no'), 'deleteAccount.blockedPositions'],
  [refusal('CONFLICT', 'Not today.'), 'Not today.'],
  [refusal('toString', ''), 'deleteAccount.error'],
  [new TypeError('Failed to fetch'), 'deleteAccount.unconfirmed'],
])('%s is told as %s', (error, text) => {
  expect(deletionFailure(error, (key) => key)).toBe(text);
});
