import type { Withdrawal } from '@contract/backend';
import { answerOf, api, rowsWith } from '@/core/backend/api';
import { PREVIEW } from '@/settings/auth';

/** Read again once a withdrawal has been sent. */
export const WITHDRAWALS_KEY = ['qel-withdrawals'] as const;

/** What has left the account, as the backend knows it. Fails rather than show an empty history. */
export async function fetchWithdrawals(): Promise<Withdrawal[]> {
  if (PREVIEW) return [];
  const { withdrawals } = await answerOf(api.GET('/v1/withdrawals'));
  if (!Array.isArray(withdrawals)) throw new Error('withdrawals unavailable');
  return rowsWith(withdrawals, 'withdrawalId', 'destAddress');
}
