import { useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { PORTFOLIO_KEY } from '@/core/cache/queryKeys';
import { isRecord } from '@/lib/record';

const POLL_MS = 15_000;

export const usePortfolio = (enabled: boolean) =>
  useQuery({
    queryKey: PORTFOLIO_KEY,
    async queryFn() {
      const portfolio = await answerOf(api.GET('/v1/portfolio'));
      return { ...portfolio, positions: portfolio.positions.filter((row) => isRecord(row)) };
    },
    enabled,
    refetchInterval: POLL_MS,
  });
