import { queryOptions } from '@tanstack/react-query';
import { CONNECTIVITY_KEY, isFailing } from '@/core/backend/connectivity';
import { fetchHealth } from '@/core/backend/health';

const POLL_MS = 15_000;
/** What waits for the backend is back within five seconds of its return. */
const FAILING_POLL_MS = 4000;

export const healthProbe = queryOptions({
  queryKey: CONNECTIVITY_KEY,
  queryFn: fetchHealth,
  retry: 1,
  retryDelay: 1000,
  refetchInterval: ({ state }) =>
    isFailing(state) || state.data === false ? FAILING_POLL_MS : POLL_MS,
});
