import { queryOptions } from '@tanstack/react-query';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { DAY_MS } from '@/lib/durations';
import { connection } from '@/venue/connection/connection';
import { LEDGER_WALK_MAX_PAGES } from '@/venue/history/ledgerWalk';
import { walkUserFunding } from '@/venue/userAccount';
import { ASSET_HISTORY_WINDOW_MS, REREAD_EVERY_MS } from './assetHistoryQuery';
import { readOn, type KeptList } from './keptList';
import { mapFundingDelta, type AssetHistoryRow } from './perpLedgerRows';

export type FundingSpan = 'week' | 'month';

export const FUNDING_SPAN_MS: Readonly<Record<FundingSpan, number>> = {
  week: 8 * DAY_MS, // the first of seven days counts from its midnight
  month: ASSET_HISTORY_WINDOW_MS,
};
/** There is more to come, and somebody waits for the sum. */
const READ_ON_AFTER_MS = 1000;

type FundingList = KeptList<AssetHistoryRow>;

const keyFor = (user: string, span: FundingSpan) =>
  [...queryKeys.assetHistory, user, 'funding', span] as const;
/** Under it stands what has arrived of a read that goes on, or was left in its midst. */
const arrivedKeyFor = (user: string, span: FundingSpan) =>
  [...keyFor(user, span), 'arrived'] as const;

/**
 * What positions have paid and received, the oldest first. Each has a row for every hour: of a large
 * account a month is some 40,000, and takes minutes of the user's allowance.
 */
export const fundingHistoryQuery = (user: string, span: FundingSpan) =>
  queryOptions({
    queryKey: keyFor(user, span),
    queryFn: ({ signal }) => loadFunding(user, span, signal),
    refetchInterval: ({ state }) =>
      state.data?.complete === false ? READ_ON_AFTER_MS : REREAD_EVERY_MS,
    structuralSharing: false,
  });

async function loadFunding(
  user: string,
  span: FundingSpan,
  signal: AbortSignal,
): Promise<FundingList> {
  const from = connection.time.now() - FUNDING_SPAN_MS[span];
  const arrivedKey = arrivedKeyFor(user, span);
  const known = peekFunding(user, span);
  // The rest of a long month gives way to whatever else is looked at.
  const canWait = known && (known.complete || span === 'month');
  const options = { signal, priority: canWait ? 'deferrable' : 'essential', maxPages: 1 } as const;
  const readPage = (list: FundingList | undefined) =>
    readOn(list, from, async (start) => {
      const walk = await walkUserFunding(user, start, options);
      return { ...walk, rows: walk.rows.map(mapFundingDelta) };
    });

  let list = await readPage(known);
  for (let page = 1; page < LEDGER_WALK_MAX_PAGES && !list.complete; page += 1) {
    // After a sign-out nothing may be kept.
    if (!signal.aborted) queryClient.setQueryData(arrivedKey, list);
    const longer = await readPage(list);
    if (longer === list) break;
    list = longer;
  }
  queryClient.removeQueries({ queryKey: arrivedKey, exact: true });
  return list;
}

function peekFunding(user: string, span: FundingSpan): FundingList | undefined {
  const own =
    queryClient.getQueryData<FundingList>(arrivedKeyFor(user, span)) ??
    queryClient.getQueryData<FundingList>(keyFor(user, span));
  if (own || span === 'month') return own;
  // The week is a part of the month, once the month is read to its end.
  const month = queryClient.getQueryData<FundingList>(keyFor(user, 'month'));
  return month?.complete ? month : undefined;
}
