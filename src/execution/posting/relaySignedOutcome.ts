import type { ErrorBody } from '@contract/backend';
import { VorloApiError } from '@/core/backend/api';
import { RelayTimeoutError } from '@/core/timers/deadlines';
import { isRecord } from '@/lib/record';
import { isRepetitionRefusal } from './venueAnswers';

/**
 * The venue has seen the nonce before. Whatever was signed with it is settled, and one request at the
 * most was carried out. To callers it is a lost answer like any other.
 */
export class RelayRepeatedError extends RelayTimeoutError {}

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
  const words = isRecord(refusal) ? refusal.message : null;
  if (typeof words === 'string' && isRepetitionRefusal(words)) throw new RelayRepeatedError();
  if (typeof words === 'string' && (response?.status ?? 0) < 500) {
    throw new VorloApiError(refusal as unknown as ErrorBody['error']);
  }
  throw new RelayTimeoutError();
}
