import { queryOptions, type QueryKey } from '@tanstack/react-query';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { DAY_MS } from '@/lib/durations';
import { connection } from '@/venue/connection/connection';
import { walkUserFunding } from '@/venue/userAccount';
import { ASSET_HISTORY_WINDOW_MS, REREAD_EVERY_MS } from './assetHistoryQuery';
import { readOn, type KeptList } from './keptList';
import { mapFundingDelta, type AssetHistoryRow } from './perpLedgerRows';

export type FundingSpan = 'week' | 'month';

export const FUNDING_SPAN_MS: Readonly<Record<FundingSpan, number>> = {
  week: 7 * DAY_MS,
  month: ASSET_HISTORY_WINDOW_MS,
};
/** With more, the rest gives way to whatever else is looked at: it takes minutes anyway. */
const LONG_MONTH_ROWS = 4000;

type FundingList = KeptList<AssetHistoryRow>;

const keyFor = (user: string, part: FundingSpan | 'beforeWeek') =>
  [...queryKeys.assetHistory, user, 'funding', part] as const;

/**
 * What positions have paid and received, the oldest first. Each has a row for every hour: of a large
 * account a month is some 40,000, and takes minutes of the user's allowance.
 */
export const fundingHistoryQuery = (user: string, span: FundingSpan) =>
  queryOptions({
    queryKey: keyFor(user, span),
    queryFn: ({ signal }) => loadFunding(user, span, connection.time.now(), signal),
    refetchInterval: REREAD_EVERY_MS,
    structuralSharing: false,
  });

async function loadFunding(
  user: string,
  span: FundingSpan,
  now: number,
  signal: AbortSignal,
): Promise<FundingList> {
  const own = peekFunding(user, span);
  const reading = { user, signal, canWait: own !== undefined };
  const weekFrom = now - FUNDING_SPAN_MS.week;
  const readWeek = () => {
    // The week is a part of the month.
    const known = peekFunding(user, 'week') ?? peekFunding(user, 'month');
    return readPart(keyFor(user, 'week'), { ...reading, from: weekFrom, known });
  };
  if (span === 'week') return readWeek();
  const from = now - FUNDING_SPAN_MS.month;
  if (own) return readPart(keyFor(user, 'month'), { ...reading, from, known: own });

  // The last week comes first: whoever changes to it need not wait for a whole month.
  const week = await readWeek();
  if (!signal.aborted) queryClient.setQueryData(keyFor(user, 'week'), week);
  const before = { ...reading, from, until: weekFrom };
  const { rows } = await readPart(keyFor(user, 'beforeWeek'), before);
  return { rows: [...rows.filter(({ time }) => time < weekFrom), ...week.rows], complete: true };
}

interface Reading {
  user: string;
  /** Epoch milliseconds. */
  from: number;
  /** The page that reaches this time is the last. */
  until?: number;
  known?: FundingList;
  /** What is shown already is only read again. */
  canWait: boolean;
  signal: AbortSignal;
}

/** Keeps what has arrived, so that a read that was left or has failed goes on from there. */
async function readPart(
  key: QueryKey,
  { user, from, until = Infinity, known, canWait, signal }: Reading,
): Promise<FundingList> {
  const arrivedKey = [...key, 'arrived'];
  let list = queryClient.getQueryData<FundingList>(arrivedKey) ?? known;
  for (;;) {
    const isLongMonth = until < Infinity && (list?.rows.length ?? 0) > LONG_MONTH_ROWS;
    const priority = canWait || isLongMonth ? 'deferrable' : 'essential';
    const longer = await readOn(list, from, async (start) => {
      const walk = await walkUserFunding(user, start, { signal, priority, maxPages: 1 });
      return { ...walk, rows: walk.rows.map(mapFundingDelta) };
    });
    // After a sign-out nothing may be kept.
    if (!signal.aborted) queryClient.setQueryData(arrivedKey, longer);
    if (longer.complete || longer.rows.at(-1)!.time >= until) return longer;
    if (longer === list) throw new Error('userFunding: one hour has more rows than a page');
    list = longer;
  }
}

const peekFunding = (user: string, span: FundingSpan) =>
  queryClient.getQueryData<FundingList>(keyFor(user, span));
