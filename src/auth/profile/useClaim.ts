import { useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { queryKeys } from '@/core/cache/queryKeys';

/** What the backend has on record for a wallet, such as the X account linked to it. */
export const useClaim = (wallet: string | undefined, enabled = true) =>
  useQuery({
    queryKey: queryKeys.claim(wallet ?? ''),
    queryFn: () =>
      answerOf(api.GET('/v1/claim/{wallet}', { params: { path: { wallet: wallet! } } })),
    enabled: enabled && !!wallet,
  });
