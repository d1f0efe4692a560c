import { useQuery } from '@tanstack/react-query';
import { answerOf, api, rowsWith } from '@/core/backend/api';
import { PORTFOLIO_KEY } from '@/core/cache/queryKeys';

const POLL_MS = 15_000;

export const usePortfolio = (enabled: boolean) =>
  useQuery({
    queryKey: PORTFOLIO_KEY,
    async queryFn() {
      const { positions, ...portfolio } = await answerOf(api.GET('/v1/portfolio'));
      return { ...portfolio, positions: rowsWith(positions, 'id', 'symbol') };
    },
    enabled,
    refetchInterval: POLL_MS,
  });
