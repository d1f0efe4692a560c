import { queryOptions } from '@tanstack/react-query';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { readOn, type KeptList } from '@/portfolio/ledger/keptList';
import type { LedgerUpdate } from '@/venue/history/ledger';
import { walkLedgerUpdates } from '@/venue/userAccount';
import { earnFlowsOf, type EarnFlows } from '../figures/earnFigures';

const MOST_LEDGER_PAGES = 40;

interface LoadedFlows extends EarnFlows {
  /** What the next read goes on from. */
  ledger: KeptList<LedgerUpdate>;
}

/** All that the user has lent and taken back. The ledger is read from its beginning once. */
export const earnFlowsQuery = (wallet: string) => {
  const queryKey = [...queryKeys.earnFlows, wallet.toLowerCase()];
  return queryOptions({
    queryKey,
    queryFn: ({ signal }) => loadFlows(wallet, queryClient.getQueryData(queryKey), signal),
    gcTime: Infinity,
    structuralSharing: false,
  });
};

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
