import type { ErrorBody } from '@contract/backend';
import { VorloApiError } from '@/core/api';
import { RelayTimeoutError } from '@/core/deadlines';
import { isRecord } from '@/lib/record';

/**
 * What the backend says of a signed action that it hands on to the venue. Only a refusal that it
 * can put into words proves that nothing went through; everything else is a `RelayTimeoutError`.
 */
export async function relaySignedOutcome<Data>(
  send: () => Promise<{ data?: Data; error?: unknown; response?: { status: number } }>,
): Promise<NonNullable<Data>> {
  const { data, error, response } = await send().catch((cause: unknown) => {
    throw Object.assign(new RelayTimeoutError(), { cause });
  });
  if (data != null && error === undefined) return data;
  const refusal = isRecord(error) ? error.error : null;
  const isRefusal = isRecord(refusal) && typeof refusal.message === 'string';
  if (isRefusal && (response?.status ?? 0) < 500) {
    throw new VorloApiError(refusal as unknown as ErrorBody['error']);
  }
  throw new RelayTimeoutError();
}
