import { FUNDING_SPAN_MS } from '@/portfolio/ledger/fundingHistoryQuery';
import { useFundingHistory } from '@/portfolio/ledger/useAssetHistory';
import { asRead } from '@/ui/loading/loadPhase';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { useOwnWallet } from '../useOwnWallet';
import { fundingSummary } from './sums/fundingSummary';
import { historySource } from './sums/historySource';
import type { PnlRange } from './sums/pnlRange';

/**
 * What positions have cost and brought since the range began. Read only for whoever looks at it: no other
 * history is as long.
 * @param from epoch milliseconds
 */
export function useRangeFunding(range: PnlRange, from: number) {
  const span = range === '7D' ? 'week' : 'month';
  const { data, dataUpdatedAt, isFetching, error, refetch } = useFundingHistory(
    useOwnWallet(),
    span,
  );
  // Of a part of the payments no sum is true.
  const rows = data?.complete ? data.rows : undefined;
  const read = asRead({
    data: rows,
    loading: isFetching || data?.complete === false,
    error,
    retry: refetch,
    updatedAt: dataUpdatedAt,
  });
  return {
    ...fundingSummary(rows ?? [], from),
    source: historySource(read),
    /** The range begins before what is read. */
    isCut: from < dataUpdatedAt - FUNDING_SPAN_MS[span],
    load: useLoadPhase(read, { key: span }),
  };
}
