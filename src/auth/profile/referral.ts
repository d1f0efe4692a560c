import type { Referral } from '@contract/backend';
import { useQuery } from '@tanstack/react-query';
import { answerOf, api, fail, VorloApiError } from '@/core/backend/api';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { sessionWatch } from '@/core/intentSession';

export const useReferralSummary = (enabled: boolean) =>
  useQuery({
    queryKey: queryKeys.referralSummary,
    queryFn: () => answerOf(api.GET('/v1/referrals/me')),
    enabled,
  });

/** Neither the answer nor the summary told whether it went through. */
export class ReferralUnconfirmedError extends Error {
  override name = 'ReferralUnconfirmedError';
}

/** Pays out what can be claimed. `last` is the latest claim that was known when this one was sent. */
export const claimReferralRewards = (last: Referral['lastClaim']): Promise<void> =>
  sendAndLook(
    () => answerOf(api.POST('/v1/referrals/claim')),
    ({ lastClaim }) => !!lastClaim && lastClaim.createdAt !== last?.createdAt,
  );

export const applyReferralCode = (code: string): Promise<void> =>
  sendAndLook(
    async () => {
      const { error } = await api.POST('/v1/referrals/apply', { body: { code } });
      if (error) fail(error);
    },
    ({ referredBy }) => !!referredBy,
  );

/**
 * The summary is read again whatever the answer was. When that was lost, the summary tells whether
 * the backend has done it all the same.
 */
async function sendAndLook(
  send: () => Promise<unknown>,
  isDone: (summary: Referral) => boolean,
): Promise<void> {
  const isSameUser = sessionWatch();
  const failure = await send().then(
    () => null,
    (thrown: unknown) => ({ thrown }),
  );
  if (!isSameUser()) return;
  const summary = await readSummaryAgain().catch(() => null);
  if (!failure || (summary && isDone(summary))) return;
  if (summary || failure.thrown instanceof VorloApiError) throw failure.thrown;
  throw new ReferralUnconfirmedError('No answer', { cause: failure.thrown });
}

async function readSummaryAgain(): Promise<Referral | null> {
  const queryKey = queryKeys.referralSummary;
  await queryClient.refetchQueries({ queryKey }, { throwOnError: true });
  return queryClient.getQueryData<Referral>(queryKey) ?? null;
}
