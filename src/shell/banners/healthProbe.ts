import { queryOptions } from '@tanstack/react-query';
import { CONNECTIVITY_KEY, isFailing } from '@/core/backend/connectivity';
import { fetchWithDeadline } from '@/core/timers/deadlines';
import { env } from '@/settings/hosts';

const PROBE_DEADLINE_MS = 4000;
const POLL_MS = 15_000;
const FAILING_POLL_MS = 5000;

/** Asks the backend whether it is well: true or false is its answer, a failure is silence. */
export const healthProbe = queryOptions({
  queryKey: CONNECTIVITY_KEY,
  queryFn: async () => {
    const url = `${env.apiBaseUrl}/health`;
    return (await fetchWithDeadline(url, undefined, PROBE_DEADLINE_MS)).ok;
  },
  retry: 1,
  retryDelay: 1000,
  refetchInterval: ({ state }) => (isFailing(state) ? FAILING_POLL_MS : POLL_MS),
});
