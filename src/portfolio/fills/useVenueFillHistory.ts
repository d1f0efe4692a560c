import { skipToken, useQuery } from '@tanstack/react-query';
import { fillHistoryQuery } from './fillHistory';

/** The newest trades of this wallet, which is spelled as the auth context has it. */
export function useVenueFillHistory(wallet: string | null | undefined, isSeen = true) {
  const query = fillHistoryQuery(wallet ?? '');
  return useQuery({
    ...query,
    queryFn: wallet ? query.queryFn : skipToken,
    subscribed: isSeen,
  });
}
