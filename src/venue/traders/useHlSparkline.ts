import { useQuery } from '@tanstack/react-query';
import { PREVIEW } from '@/settings/auth';
import {
  fixtureSparkline,
  pickSeries,
  sparklinePoints,
  type SparklinePoint,
  type SparklineWindow,
} from './sparkline';
import { fetchTraderPortfolio } from './traderReads';

/** What a trader has earned in a window; nothing before there is an answer. */
export function useHlSparkline(
  wallet: string | null | undefined,
  window: SparklineWindow,
  /** Off: what is known already. */
  enabled = true,
): SparklinePoint[] | undefined {
  const { data } = useQuery({
    queryKey: ['hl-portfolio', wallet],
    enabled: enabled && Boolean(wallet) && !PREVIEW,
    staleTime: 300_000,
    gcTime: 600_000,
    retry: 1,
    queryFn: ({ signal }) => fetchTraderPortfolio(wallet!, signal),
  });
  if (PREVIEW) return fixtureSparkline(wallet ?? '');
  return data && sparklinePoints(pickSeries(data, window));
}
