import { isRecord } from '@/lib/record';
import { isWholeNumber } from '@/lib/wholeNumber';
import type { VenueAnswer } from './exchange';
import { notEvidence } from './venueErrors';

/** A refusal carries the venue's own words, which `userMessage` knows. */
export type SubmitResult = { ok: true } | { ok: false; message: string };

/*
 * Whatever these readers do not know is no evidence, neither of success nor of failure.
 */

/**
 * When a kept connection breaks, the system's own HTTP client may send a request again. The venue
 * refuses the copy for its used nonce, which says nothing of the request that arrived before it.
 */
export const isRepetitionRefusal = (words: string): boolean => /\bnonce\b/i.test(words);

const REPEATED = 'refused as a repetition — not evidence';

const refused = (message: string): SubmitResult => ({ ok: false, message });

export function parseSimpleAnswer({ status, response }: VenueAnswer): SubmitResult {
  if (status === 'ok') return { ok: true };
  if (status !== 'err' || typeof response !== 'string') {
    return notEvidence('unrecognized venue response shape');
  }
  return isRepetitionRefusal(response) ? notEvidence(REPEATED) : refused(response);
}

export function parseTwapOrderResponse(
  answer: VenueAnswer,
): { ok: true; twapId: number } | { ok: false; message: string } {
  const rejection = outerVenueRejection(answer);
  if (rejection !== null) return { ok: false, message: rejection };
  const status = twapDataStatus(answer, 'twapOrder');
  if (!isRecord(status)) return notEvidence('unrecognized twapOrder status shape');
  const { running, error } = status;
  if (running != null && error != null) {
    return notEvidence('multiple twapOrder status discriminators — ambiguous, not evidence');
  }
  if (error != null) {
    if (typeof error !== 'string') return notEvidence('malformed twapOrder error — not evidence');
    if (!error.trim()) return notEvidence('empty twapOrder error text — not evidence');
    return { ok: false, message: error };
  }
  if (running == null) return notEvidence('unrecognized twapOrder status shape');
  const twapId = isRecord(running) ? running.twapId : null;
  return isWholeNumber(twapId) && Number.isSafeInteger(twapId)
    ? { ok: true, twapId }
    : notEvidence('running status without a venue twapId — not evidence');
}

export function parseTwapCancelResponse(answer: VenueAnswer): SubmitResult {
  const rejection = outerVenueRejection(answer);
  if (rejection !== null) return refused(rejection);
  const status = twapDataStatus(answer, 'twapCancel');
  if (status === 'success') return { ok: true };
  const error = isRecord(status) ? status.error : null;
  return typeof error === 'string' && error.trim()
    ? refused(error)
    : notEvidence('unrecognized twapCancel status — not evidence');
}

/** The words of a refusal of the whole action, or null. */
export function outerVenueRejection({ status, response }: VenueAnswer): string | null {
  if (status !== 'err' || typeof response !== 'string') return null;
  if (isRepetitionRefusal(response)) return notEvidence(REPEATED);
  return response.trim() ? response : notEvidence('empty venue rejection text — not evidence');
}

/** What became of a TWAP, in an answer to the whole action that says "ok". */
export function twapDataStatus(answer: unknown, type: 'twapOrder' | 'twapCancel'): unknown {
  if (!isRecord(answer) || typeof answer.status !== 'string') {
    return notEvidence('no venue-shaped body');
  }
  if (answer.status !== 'ok') return notEvidence('unrecognized venue status');
  const { response } = answer;
  if (!isRecord(response) || response.type !== type) {
    return notEvidence(`response.type is not '${type}' — not evidence`);
  }
  const status = isRecord(response.data) ? response.data.status : null;
  return status ?? notEvidence(`ok with no ${type} status`);
}

/**
 * The trading key that a refusal names as unknown, in lower case. Only when it is the device's own
 * does that mean a key that the venue forgot; another address means that wrong bytes were signed.
 */
export function staleAgentAddressFromRejection(text: string | null | undefined): string | null {
  const match = /user or api wallet (0x[0-9a-f]{40}) does not exist/i.exec(text ?? '');
  return match ? match[1]!.toLowerCase() : null;
}
