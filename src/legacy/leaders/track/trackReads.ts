import type { BodyOf, paths } from '@contract/backend';
import { useMutation, useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';

export const useTrackRecord = (wallet: string, enabled = true) =>
  useQuery({
    queryKey: queryKeys.track(wallet),
    queryFn: () => answerOf(api.GET('/v1/track/{wallet}', { params: { path: { wallet } } })),
    enabled: enabled && wallet !== '',
  });

/** The trades behind the figures of a trader. */
export const useTrackReceipts = (wallet: string, windowDays = 30, enabled = true) =>
  useQuery({
    queryKey: queryKeys.trackReceipts(wallet, windowDays),
    queryFn: () =>
      answerOf(
        api.GET('/v1/track/{wallet}/receipts', {
          params: { path: { wallet }, query: { windowDays } },
        }),
      ),
    enabled: enabled && wallet !== '',
  });

/** Asks the backend to put a wallet on record as the user's own. */
export const useClaimSubmit = () =>
  useMutation({
    mutationFn: (body: BodyOf<paths['/v1/claim/submit']['post']>) =>
      answerOf(api.POST('/v1/claim/submit', { body })),
    onSuccess: (_, { wallet }) => invalidate(queryKeys.claim(wallet)),
  });
