import { useQuery } from '@tanstack/react-query';
import { api, listOf } from '@/core/backend/api';
import { queryKeys } from '@/core/cache/queryKeys';
import { isRecord } from '@/lib/record';
import { PREVIEW } from '@/settings/auth';
import { NOTIFICATION_FIXTURES } from './notificationFixtures';

const POLL_MS = 20_000;

/** The user's notifications. Bell, badge, inbox and balances share one read. */
export function useNotifications(enabled: boolean) {
  const query = useQuery({
    queryKey: queryKeys.notifications,
    queryFn: async () => (await listOf(api.GET('/v1/notifications'))).filter(isReadable),
    enabled: enabled && !PREVIEW,
    refetchInterval: POLL_MS,
  });
  return PREVIEW ? SAMPLES : query;
}

/** One row that cannot be drawn must not take the others with it. */
const isReadable = (row: unknown): boolean =>
  isRecord(row) &&
  [row.id, row.type, row.title, row.body, row.createdAt].every((text) => typeof text === 'string');

const SAMPLES = {
  data: NOTIFICATION_FIXTURES,
  isLoading: false,
  isFetching: false,
  isError: false,
  dataUpdatedAt: undefined,
  refetch: () => {},
};
