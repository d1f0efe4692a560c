import { skipToken, useQuery } from '@tanstack/react-query';
import { orderHistoryQuery } from './orderHistoryQuery';

/** The newest changes of this wallet's orders, read for as long as somebody sees them. */
export function useVenueOrderHistory(wallet: string | null, isSeen: boolean) {
  const query = orderHistoryQuery(wallet ?? '');
  const read = useQuery({
    ...query,
    queryFn: wallet ? query.queryFn : skipToken,
    subscribed: isSeen,
  });
  return {
    read,
    changes: read.data?.changes,
    /** They are from an earlier start, and more may have happened since. */
    isOld: read.data?.askedAt === null,
  };
}
