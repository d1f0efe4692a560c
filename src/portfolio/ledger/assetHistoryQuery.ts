import { queryOptions } from '@tanstack/react-query';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { DAY_MS } from '@/lib/durations';
import { connection } from '@/venue/connection/connection';
import type { LedgerUpdate } from '@/venue/history/ledger';
import { walkLedgerUpdates } from '@/venue/userAccount';
import { readOn, type KeptList } from './keptList';
import { mergeAssetHistory, type AssetHistory } from './mergeAssetHistory';

export const ASSET_HISTORY_WINDOW_MS = 30 * DAY_MS;
export const REREAD_EVERY_MS = 30_000;

export interface LoadedAssetHistory extends AssetHistory {
  /** Rows are missing: some could not be read, or are still to come. */
  isPartial: boolean;
  isSpotPartial: boolean;
  /** What the next read goes on from; null to begin anew. */
  kept: KeptList<LedgerUpdate> | null;
}

const keyFor = (user: string) => [...queryKeys.assetHistory, user] as const;

/** The last 30 days of what came and went without a trade, but for funding. */
export const assetHistoryQuery = (user: string) =>
  queryOptions({
    queryKey: keyFor(user),
    queryFn: ({ signal }) => loadAssetHistory(user, peekAssetHistory(user), signal),
    refetchInterval: REREAD_EVERY_MS,
    // An unchanged history is the same record already: thousands of rows need no comparison.
    structuralSharing: false,
  });

/** The next read begins anew: a row that could not be read would else never be read again. */
export function forgetKeptRows(user: string): void {
  const updatedAt = queryClient.getQueryState(keyFor(user))?.dataUpdatedAt;
  queryClient.setQueryData<LoadedAssetHistory>(
    keyFor(user),
    (history) => history && { ...history, kept: null },
    { updatedAt },
  );
}

const peekAssetHistory = (user: string) =>
  queryClient.getQueryData<LoadedAssetHistory>(keyFor(user));

async function loadAssetHistory(
  user: string,
  known: LoadedAssetHistory | undefined,
  signal: AbortSignal,
): Promise<LoadedAssetHistory> {
  const from = connection.time.now() - ASSET_HISTORY_WINDOW_MS;
  const options = { signal, priority: known?.kept ? 'deferrable' : 'essential' } as const;
  const kept = await readOn(known?.kept ?? undefined, from, (start) =>
    walkLedgerUpdates(user, start, options),
  );
  if (known && kept === known.kept) return known;
  const history = mergeAssetHistory(user, kept.rows);
  return {
    ...history,
    isPartial: history.refused > 0 || !kept.complete,
    isSpotPartial: history.spotRefused > 0 || !kept.complete,
    kept,
  };
}
