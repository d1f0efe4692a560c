import { fetchWholeWithDeadline, isFetchDeadlineError } from '@/core/timers/deadlines';
import { clock } from '@/platform/clock';
import { POSTURE } from '@/settings/posture';
import {
  ABSENCE_READ_MAX_INFLIGHT_MS,
  isPromptAnswer,
  venueClockSampleFromResponse,
  type VenueClockSample,
} from './venueClock';
import { VenueBadResponseError, VenueTimeoutError } from './venueErrors';

export const INFO_TIMEOUT_MS = 10_000;

export interface VenueEvidence {
  answer: unknown;
  clockSample: VenueClockSample | null;
  /** The venue looked at its state no earlier than this, by its own clock; null when unknown. */
  observedAtMs: number | null;
}

/**
 * A read that finds out what became of a signed request. It stands outside the request budget of
 * the market reads, which must not hold it up.
 */
export async function postVenueInfoBounded(
  request: Readonly<Record<string, unknown>>,
  url = POSTURE.infoUrl,
  deadlineMs = INFO_TIMEOUT_MS,
): Promise<VenueEvidence> {
  const sentAtMs = clock.now();
  const sentAt = clock.monotonic();
  const response = await fetchWholeWithDeadline(
    url,
    {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(request),
    },
    deadlineMs,
  ).catch((cause: unknown) => {
    throw isFetchDeadlineError(cause) ? new VenueTimeoutError(undefined, { cause }) : cause;
  });
  if (!response.ok) throw new VenueBadResponseError(response.status, 'venue refused the read');
  const answer: unknown = await response.json();
  const clockSample = isPromptAnswer(sentAtMs) ? venueClockSampleFromResponse(response) : null;
  const elapsed = clock.monotonic() - sentAt;
  const isDated = clockSample !== null && elapsed <= ABSENCE_READ_MAX_INFLIGHT_MS;
  return { answer, clockSample, observedAtMs: isDated ? clockSample.serverMs - elapsed : null };
}
