import { skipToken, useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { parsePositionHistoryRows } from './positionHistory';

export const POSITION_HISTORY_QUERY_KEY = ['positionHistory'] as const;
const POSITION_HISTORY_STALE_MS = 60_000;
const POSITION_HISTORY_LIMIT = 500;

/** What the backend remembers of this wallet's closed positions. */
export const usePositionHistory = (wallet: string | null, isSeen: boolean) =>
  useQuery({
    queryKey: [...POSITION_HISTORY_QUERY_KEY, wallet?.toLowerCase() ?? ''],
    queryFn: wallet ? fetchPositionHistory : skipToken,
    staleTime: POSITION_HISTORY_STALE_MS,
    subscribed: isSeen,
  });

async function fetchPositionHistory() {
  const query = { limit: POSITION_HISTORY_LIMIT };
  const { positions } = await answerOf(api.GET('/v1/positions/history', { params: { query } }));
  return parsePositionHistoryRows(positions);
}
