import { createVorloClient } from '@/core/backend/api';
import { API_DEADLINE_MS, fetchWholeWithDeadline } from '@/core/timers/deadlines';
import { env } from '@/settings/hosts';
import { withdrawalRecordBody, type WithdrawalRecord } from './withdrawalRecord';

/** What the backend answered to a record; null when it refused. Fails for an unreadable answer. */
export type PostRecord = (record: WithdrawalRecord, token: string) => Promise<unknown>;

/** In the name of the token's user, whoever is signed in by the time when it leaves. */
export const postRecord: PostRecord = async (record, token) => {
  const client = createVorloClient({
    baseUrl: env.apiBaseUrl,
    fetch: (request) =>
      fetchWholeWithDeadline(request, { signal: request.signal }, API_DEADLINE_MS),
    getAuthToken: () => token,
  });
  const { data, error } = await client.POST('/v1/withdrawals', {
    body: withdrawalRecordBody(record),
  });
  return error === undefined ? data : null;
};
