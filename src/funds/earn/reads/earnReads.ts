import { useQuery, useQueryClient } from '@tanstack/react-query';
import { answerOrTell, api } from '@/core/backend/api';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { readOn, type KeptList } from '@/portfolio/ledger/keptList';
import { PREVIEW } from '@/settings/auth';
import type { LedgerUpdate } from '@/venue/history/ledger';
import { useSeenPolling } from '@/venue/screen/useSeenPolling';
import { fetchBorrowLendReserves, walkLedgerUpdates } from '@/venue/userAccount';
import { earnFlowsOf, type EarnFlows } from '../figures/earnFigures';

const MOST_LEDGER_PAGES = 40;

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

interface LoadedFlows extends EarnFlows {
  /** What the next read goes on from. */
  ledger: KeptList<LedgerUpdate>;
}

/** All that the user has lent and taken back. */
export function useEarnFlows(wallet: string | null | undefined) {
  const queryKey = [...queryKeys.earnFlows, wallet?.toLowerCase() ?? ''];
  const everyMs = useSeenPolling(useQueryClient(), queryKey, 30_000);
  return useQuery({
    queryKey,
    queryFn: ({ signal }) => loadFlows(wallet!, queryClient.getQueryData(queryKey), signal),
    enabled: !!wallet && !PREVIEW,
    // A ledger that is too long would be read on and on.
    refetchInterval: ({ state }) => (state.data?.complete === false ? false : everyMs()),
    // From its beginning it is read once.
    gcTime: Infinity,
    structuralSharing: false,
  });
}

async function loadFlows(
  wallet: string,
  known: LoadedFlows | undefined,
  signal: AbortSignal,
): Promise<LoadedFlows> {
  const ledger = await readOn(known?.ledger, 0, (start) =>
    walkLedgerUpdates(wallet, start, { signal, maxPages: MOST_LEDGER_PAGES }),
  );
  if (known && ledger === known.ledger) return known;
  return { rows: earnFlowsOf(ledger.rows), complete: ledger.complete, ledger };
}
