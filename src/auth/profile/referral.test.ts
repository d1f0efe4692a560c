import { beforeEach, expect, test, vi } from 'vitest';
import { api, VorloApiError } from '@/core/backend/api';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { claimReferralRewards, ReferralUnconfirmedError } from './referral';

const BEFORE = { status: 'paid', createdAt: '2026-06-01T00:00:00Z' };
const AFTER = { status: 'queued', createdAt: '2026-06-03T00:00:00Z' };
const refusal = {
  error: { error: { code: 'CONFLICT', message: 'Payouts are paused.', retryable: false } },
};

beforeEach(() => {
  vi.restoreAllMocks();
  queryClient.clear();
});

/** `lastClaim` is what the backend says of it afterwards; null: it says nothing. */
function backend(answer: () => Promise<unknown>, lastClaim: typeof BEFORE | null) {
  vi.spyOn(api, 'POST').mockImplementation(answer as never);
  const refetch = vi.spyOn(queryClient, 'refetchQueries').mockImplementation(async () => {
    if (!lastClaim) throw new Error('offline');
    queryClient.setQueryData(queryKeys.referralSummary, { lastClaim });
  });
  return refetch;
}

const lost = () => Promise.reject(new TypeError('Failed to fetch'));
const refused = () => Promise.resolve(refusal);

test('a claim whose answer was lost went through when the summary has a new one', async () => {
  backend(lost, AFTER);
  await expect(claimReferralRewards(BEFORE)).resolves.toBeUndefined();
});

test.each([
  ['lost, and nothing new in the summary', lost, BEFORE, TypeError],
  ['lost, and the summary too', lost, null, ReferralUnconfirmedError],
  ['refused', refused, BEFORE, VorloApiError],
  ['refused, and the summary is lost', refused, null, VorloApiError],
])('an answer that was %s', async (_what, answer, lastClaim, error) => {
  const refetch = backend(answer, lastClaim);
  await expect(claimReferralRewards(BEFORE)).rejects.toBeInstanceOf(error);
  expect(refetch).toHaveBeenCalledOnce();
});
