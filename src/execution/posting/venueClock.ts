import { keepPreference } from '@/core/preferences';
import { parseHttpDate } from '@/lib/httpDate';
import { isRecord } from '@/lib/record';
import { clock } from '@/platform/clock';
import { keyValueStore } from '@/platform/keyValueStore';

/** The venue's time and the device's, read at the same moment. Both in epoch milliseconds. */
export interface VenueClockSample {
  serverMs: number;
  deviceAtMs: number;
}

export const VENUE_CLOCK_OFFSET_MAX_AGE_MS = 600_000;
/** The venue has to be this much past an expiry before a lost request counts as expired. */
export const EXPIRY_CLOCK_SKEW_MS = 10_000;
/** Times outside these are no times of the venue's. */
export const VENUE_TIME_MIN_MS = 1_600_000_000_000;
export const VENUE_TIME_MAX_MS = 4_000_000_000_000;

const STORAGE_KEY = 'vorlo.venueClockOffset.v1';

/** How far the venue's clock is ahead of the device's, and the device time of that measurement. */
let measured: { offsetMs: number; at: number } | undefined;
let loading: Promise<void> | undefined;

/**
 * The venue's time at a moment of the device's clock, or null when it is not known. Whether an
 * order has expired is judged by this: phones are minutes off.
 */
export function venueTimeFor(deviceMs: number): number | null {
  const age = measured ? clock.now() - measured.at : NaN;
  return age >= 0 && age <= VENUE_CLOCK_OFFSET_MAX_AGE_MS ? deviceMs + measured!.offsetMs : null;
}

/** The venue's time now, or the device's where that is not known. */
export function venueNowMs(): number {
  const now = clock.now();
  return venueTimeFor(now) ?? now;
}

export function noteVenueClockSample(serverMs: number, deviceAtMs = clock.now()): void {
  if (!isVenueTime(serverMs)) return;
  measured = { offsetMs: serverMs - deviceAtMs, at: deviceAtMs };
  keepPreference(STORAGE_KEY, JSON.stringify(measured));
}

const FOLLOW_EVERY_MS = 60_000;

/** After a longer round trip the answer's date says too little about when the venue looked. */
export const ABSENCE_READ_MAX_INFLIGHT_MS = 15_000;

/**
 * False for an answer that lay there while the phone slept: by its date the venue would be minutes
 * behind, and every order would be signed as one that has expired.
 */
export const isPromptAnswer = (sentAtMs: number, now = clock.now()): boolean =>
  now >= sentAtMs && now - sentAtMs <= ABSENCE_READ_MAX_INFLIGHT_MS;

/** Keeps the venue's time known by what the app reads there anyway. */
export function followVenueClock(answer: Response, sentAtMs: number): void {
  const now = clock.now();
  const age = measured ? now - measured.at : NaN;
  if ((age >= 0 && age < FOLLOW_EVERY_MS) || !isPromptAnswer(sentAtMs, now)) return;
  const sample = venueClockSampleFromResponse(answer, now);
  if (sample) noteVenueClockSample(sample.serverMs, sample.deviceAtMs);
}

/** Reads what an earlier start of the app measured, once. Never fails. */
export const ensureVenueClockLoaded = (): Promise<void> => (loading ??= loadMeasured());

async function loadMeasured(): Promise<void> {
  try {
    const stored: unknown = JSON.parse((await keyValueStore.get(STORAGE_KEY)) ?? 'null');
    if (!isRecord(stored)) return;
    const { offsetMs, at } = stored;
    if (typeof offsetMs !== 'number' || typeof at !== 'number') return;
    if (!measured || measured.at < at) measured = { offsetMs, at };
  } catch {
    // Without it the venue's time is unknown until its next answer.
  }
}

export function venueClockSampleFromResponse(
  response: { headers?: { get(name: string): string | null } },
  deviceAtMs = clock.now(),
): VenueClockSample | null {
  const serverMs = parseHttpDate(response.headers?.get('Date') ?? '');
  return serverMs !== null && isVenueTime(serverMs) ? { serverMs, deviceAtMs } : null;
}

export const isVenueTime = (ms: unknown): ms is number =>
  typeof ms === 'number' && ms >= VENUE_TIME_MIN_MS && ms <= VENUE_TIME_MAX_MS;
