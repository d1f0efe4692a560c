import { useMutation, useQuery } from '@tanstack/react-query';
import { answerOf, api, fail } from '@/core/backend/api';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';

export const useReferralSummary = (enabled: boolean) =>
  useQuery({
    queryKey: queryKeys.referralSummary,
    queryFn: () => answerOf(api.GET('/v1/referrals/me')),
    enabled,
  });

export const useClaimReferralRewards = () =>
  useMutation({
    mutationFn: () => answerOf(api.POST('/v1/referrals/claim')),
    onSuccess: () => invalidate(queryKeys.referralSummary),
  });

export const useApplyReferral = () =>
  useMutation({
    mutationFn: async ({ code }: { code: string }) => {
      const { error } = await api.POST('/v1/referrals/apply', { body: { code } });
      if (error) fail(error);
    },
    onSuccess: () => invalidate(queryKeys.referralSummary),
  });
