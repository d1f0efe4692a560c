import { attempt } from '@/core/attempt';
import { recheckPendingOrderRecords } from '@/execution/booking/drainOrderRecords';
import { usePullToRefresh } from '@/portfolio/balances/usePullToRefresh';
import { ORDER_HISTORY_KEY } from '../orders/orderHistoryQuery';
import { POSITION_HISTORY_QUERY_KEY } from '../positions/usePositionHistory';

/** A pull reads all lists again, and tells the backend of orders that it may not know yet. */
export function useTradesRefresh(wallet: string | null) {
  const { refreshing, onRefresh } = usePullToRefresh([
    ORDER_HISTORY_KEY,
    POSITION_HISTORY_QUERY_KEY,
  ]);
  return {
    refreshing,
    onRefresh() {
      if (refreshing) return;
      attempt(() => recheckPendingOrderRecords(wallet ?? undefined));
      onRefresh();
    },
  };
}
