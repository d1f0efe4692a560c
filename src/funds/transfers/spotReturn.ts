import { keepPreference, readPreference } from '@/core/preferences';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import { keyValueStore } from '@/platform/keyValueStore';

/** USDC that the app has left in Spot. Its user was told that it returns to Perps. */
export interface SpotReturn {
  usdc: number;
  /** What else was in Spot when it was noted: that is the user's own, and stays. */
  rest: number;
}

/** By wallet in lower case; so below. Somebody is at work on these. */
const underWay = new Set<string>();

/** What lies in Spot has not arrived there, and whoever is at work on it moves it. */
export const isReturning = (user: string): boolean => underWay.has(user.toLowerCase());

const keyOf = (owner: string): string => `vorlo.spotReturn.v1:${owner}`;

/**
 * Has USDC brought back. It is noted on the device meanwhile, and stays noted when that fails: the
 * sweep goes on with it, also after the app's next start.
 * @param find waits until it shows in Spot
 * @param bring answers whether it has left
 */
export async function whileReturning(
  user: string,
  find: () => Promise<SpotReturn>,
  bring: () => Promise<boolean>,
): Promise<void> {
  const owner = user.toLowerCase();
  underWay.add(owner);
  try {
    const spotReturn = await find();
    // It could not be brought back either, and is left to the sweep whatever becomes of this one.
    const earlier = await readSpotReturn(owner);
    await noteSpotReturn(owner, bothOf(earlier, spotReturn));
    if (!(await bring())) return;
    if (earlier) await noteSpotReturn(owner, earlier);
    else await forgetSpotReturn(owner);
  } finally {
    underWay.delete(owner);
  }
}

const bothOf = (earlier: SpotReturn | null, { usdc, rest }: SpotReturn): SpotReturn => ({
  usdc: (earlier?.usdc ?? 0) + usdc,
  rest: Math.min(earlier?.rest ?? Infinity, rest),
});

/**
 * Leaves to the sweep what was brought to Spot to be lent and was not, or was taken back unseen.
 * @param total all USDC in Spot
 */
export async function noteLeftInSpot(user: string, usdc: number, total: number): Promise<void> {
  const owner = user.toLowerCase();
  const rest = Math.max(0, total - usdc);
  await noteSpotReturn(owner, bothOf(await readSpotReturn(owner), { usdc, rest }));
}

/** Null also while somebody is at work on it. */
export async function findSpotReturn(user: string): Promise<SpotReturn | null> {
  const owner = user.toLowerCase();
  const stored = await readSpotReturn(owner);
  return underWay.has(owner) ? null : stored;
}

async function readSpotReturn(owner: string): Promise<SpotReturn | null> {
  const stored = parsedJson(await readPreference(keyOf(owner)));
  return isSpotReturn(stored) ? stored : null;
}

/** Without a note the user is asked about this USDC like about any other. */
export const noteSpotReturn = (user: string, spotReturn: SpotReturn): Promise<void> =>
  keepPreference(keyOf(user.toLowerCase()), JSON.stringify(spotReturn));

export const forgetSpotReturn = (user: string): Promise<void> =>
  keyValueStore.remove(keyOf(user.toLowerCase())).catch(() => {});

const isSpotReturn = (value: unknown): value is SpotReturn =>
  isRecord(value) && Number.isFinite(value.usdc) && Number.isFinite(value.rest);
