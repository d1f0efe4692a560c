import { useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { PORTFOLIO_KEY } from '@/core/cache/queryKeys';

const POLL_MS = 15_000;

export const usePortfolio = (enabled: boolean) =>
  useQuery({
    queryKey: PORTFOLIO_KEY,
    queryFn: () => answerOf(api.GET('/v1/portfolio')),
    enabled,
    refetchInterval: POLL_MS,
  });
