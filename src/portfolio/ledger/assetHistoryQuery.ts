import { queryOptions } from '@tanstack/react-query';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { DAY_MS } from '@/lib/durations';
import { connection } from '@/venue/connection/connection';
import type { LedgerUpdate, UserFundingRow } from '@/venue/history/ledger';
import { walkLedgerUpdates, walkUserFunding } from '@/venue/userAccount';
import { readOn, type KeptList } from './keptList';
import { mergeAssetHistory, type AssetHistory } from './mergeAssetHistory';

export const ASSET_HISTORY_WINDOW_MS = 30 * DAY_MS;
const REREAD_EVERY_MS = 30_000;

export interface LoadedAssetHistory extends AssetHistory {
  /** Rows are missing: some could not be read, or are still to come. */
  isPartial: boolean;
  isSpotPartial: boolean;
  /** Some funding is still to come. */
  isFundingPartial: boolean;
  /** What the next read goes on from; null to begin anew. */
  kept: KeptLists | null;
}

interface KeptLists {
  ledger: KeptList<LedgerUpdate>;
  funding: KeptList<UserFundingRow>;
}

const keyFor = (user: string) => [...queryKeys.assetHistory, user] as const;
/** Under it stands the one list that has arrived while the other one could not be read. */
const arrivedKeyFor = (user: string) => [...keyFor(user), 'arrived'] as const;

/** The last 30 days of what came and went without a trade. */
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
  const arrivedKey = arrivedKeyFor(user);
  const kept = known?.kept ?? queryClient.getQueryData<Partial<KeptLists>>(arrivedKey);
  const [ledgerRead, fundingRead] = await Promise.allSettled([
    readOn(kept?.ledger, from, (start) => walkLedgerUpdates(user, start, options)),
    readOn(kept?.funding, from, (start) => walkUserFunding(user, start, options)),
  ]);
  if (ledgerRead.status === 'rejected' || fundingRead.status === 'rejected') {
    const arrived: Partial<KeptLists> = { ...kept };
    if (ledgerRead.status === 'fulfilled') arrived.ledger = ledgerRead.value;
    if (fundingRead.status === 'fulfilled') arrived.funding = fundingRead.value;
    // After a sign-out nothing may be kept.
    if (!signal.aborted) queryClient.setQueryData(arrivedKey, arrived);
    throw ledgerRead.status === 'rejected'
      ? ledgerRead.reason
      : (fundingRead as PromiseRejectedResult).reason;
  }
  queryClient.removeQueries({ queryKey: arrivedKey, exact: true });
  const [ledger, funding] = [ledgerRead.value, fundingRead.value];
  if (known && ledger === known.kept?.ledger && funding === known.kept.funding) return known;
  const history = mergeAssetHistory(user, ledger.rows, funding.rows);
  return {
    ...history,
    isPartial: history.refused > 0 || !ledger.complete || !funding.complete,
    isSpotPartial: history.spotRefused > 0 || !ledger.complete,
    isFundingPartial: !funding.complete,
    kept: { ledger, funding },
  };
}
