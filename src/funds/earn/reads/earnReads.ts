import { useQuery, useQueryClient } from '@tanstack/react-query';
import { answerOrTell, api } from '@/core/backend/api';
import { PREVIEW } from '@/settings/auth';
import { useSeenPolling } from '@/venue/screen/useSeenPolling';
import { fetchBorrowLendReserves } from '@/venue/userAccount';
import { earnFlowsQuery } from './earnFlowsQuery';

const RESERVES_KEY = ['earn', 'reserves'];
const SUMMARY_KEY = ['earn', 'summary'];

/** What the venue pays for money that is lent. */
export const useEarnReserves = () =>
  useQuery({
    queryKey: RESERVES_KEY,
    queryFn: ({ signal }) => fetchBorrowLendReserves({ signal }),
    enabled: !PREVIEW,
    refetchInterval: useSeenPolling(useQueryClient(), RESERVES_KEY, 30_000),
  });

/** What each day has brought. */
export const useEarnSummary = (enabled: boolean) =>
  useQuery({
    queryKey: SUMMARY_KEY,
    queryFn: () => answerOrTell(api.GET('/v1/me/earn/summary'), "Couldn't load your Earn summary."),
    enabled: enabled && !PREVIEW,
    staleTime: 60_000,
    refetchInterval: useSeenPolling(useQueryClient(), SUMMARY_KEY, 300_000),
  });

export function useEarnFlows(wallet: string | null | undefined) {
  const query = earnFlowsQuery(wallet ?? '');
  const everyMs = useSeenPolling(useQueryClient(), query.queryKey, 30_000);
  return useQuery({
    ...query,
    enabled: !!wallet && !PREVIEW,
    // A ledger that is too long would be read on and on.
    refetchInterval: ({ state }) => state.data?.complete !== false && everyMs(),
  });
}
