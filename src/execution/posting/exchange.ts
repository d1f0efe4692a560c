import { fetchWholeWithDeadline } from '@/core/timers/deadlines';
import { isRecord } from '@/lib/record';
import { assertExecutionAllowed, POSTURE } from '@/settings/posture';
import type { VenueAction } from '@/signing/actions/venueAction';
import type { VenueSignature } from '@/signing/keys/signature';
import { encodeExchangeBody } from './exchangeBody';
import { VenueBadResponseError, VenueTimeoutError } from './venueErrors';

export const HL_EXCHANGE_URL = POSTURE.exchangeUrl;
export const EXCHANGE_TIMEOUT_MS = 15_000;

/** What the venue answered to a signed action: "ok" or "err", and its words. */
export interface VenueAnswer {
  status: string;
  response?: unknown;
}

/**
 * The one way of a signed action to the venue. Nothing is ever sent twice here: when the answer is
 * lost (`isVenueResponseLoss`) the caller asks the venue what became of it.
 */
export async function postExchange(
  action: VenueAction,
  nonce: number,
  signature: VenueSignature,
  expiresAfter?: number,
  deadlineMs = EXCHANGE_TIMEOUT_MS,
): Promise<VenueAnswer> {
  assertExecutionAllowed(HL_EXCHANGE_URL);
  const body = encodeExchangeBody({ action, nonce, signature, expiresAfter });
  const { status, text } = await exchange(body, deadlineMs);
  const answer = parseAnswer(text);
  if (status >= 500 || !answer) throw new VenueBadResponseError(status);
  return answer;
}

/** Only what fails between the first byte sent and the last byte read is a lost answer. */
async function exchange(
  body: string,
  deadlineMs: number,
): Promise<{ status: number; text: string }> {
  try {
    const response = await fetchWholeWithDeadline(
      HL_EXCHANGE_URL,
      { method: 'POST', headers: { 'Content-Type': 'application/json' }, body },
      deadlineMs,
    );
    return { status: response.status, text: await response.text() };
  } catch (cause) {
    throw new VenueTimeoutError(undefined, { cause });
  }
}

function parseAnswer(text: string): VenueAnswer | null {
  try {
    const answer: unknown = JSON.parse(text);
    return isRecord(answer) && typeof answer.status === 'string' ? (answer as never) : null;
  } catch {
    return null;
  }
}
