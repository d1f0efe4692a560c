import type { QueryRead } from '@/ui/loading/loadPhase';

/** How far the figures of a history can be trusted; of a "partial" one a part is missing. */
export type HistorySource = 'live' | 'stale' | 'loading' | 'unavailable' | 'partial';

export function historySource({
  data,
  isError,
}: Pick<QueryRead, 'data' | 'isError'>): Exclude<HistorySource, 'partial'> {
  if (data !== undefined) return isError ? 'stale' : 'live';
  return isError ? 'unavailable' : 'loading';
}

/** @param isPartial of what was read last */
export function ledgerSource(
  read: Pick<QueryRead, 'data' | 'isError'>,
  isPartial: boolean | undefined,
): HistorySource {
  const source = historySource(read);
  return source === 'live' && isPartial ? 'partial' : source;
}
