import { useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { queryKeys } from '@/core/cache/queryKeys';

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
