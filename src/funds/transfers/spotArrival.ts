import { isRecord } from '@/lib/record';
import { transferAmountString } from '@/lib/usdcAmount';
import { keyValueStore } from '@/platform/keyValueStore';
import type { PendingSpotTransfer } from '../ledgerProof/spotTransferLedger';

/** What the user was last asked about USDC in Spot. One record for each wallet. */
export interface SpotArrivalPref {
  /** They don't want to be asked again. */
  muted: boolean;
  /** All that was there then, in USDC. */
  lastPromptedTotal: string | null;
  /** When that was, in epoch milliseconds of the venue's clock. Absent in older records. */
  notedAt?: number;
}

interface SpotTotal {
  /** In USDC. */
  total: number;
  /** Not after the total was read. */
  at: number;
  /** What the user got for coins since a time, in USDC. */
  soldSince: (time: number) => Promise<number>;
}

const DEFAULT: SpotArrivalPref = { muted: false, lastPromptedTotal: null };
const LEAST_USDC = 1;

export const spotArrivalPromptStorageKey = (user: string): string =>
  `vorlo.spotArrivalPrompt.v1.${user.toLowerCase()}`;

/** Only more than the last time has come: the rest of what was spent on coins was there before. */
export const shouldPromptForArrival = (
  { muted, lastPromptedTotal }: SpotArrivalPref,
  total: number,
): boolean =>
  !muted &&
  total >= LEAST_USDC &&
  Number(transferAmountString(total)) > Number(lastPromptedTotal ?? 0);

/**
 * Takes note of what is in Spot, and answers whether the user should be asked about it: not about
 * what they got for coins. Without a note there is no question either: it would come again and again.
 */
export async function noteSpotArrival(
  user: string,
  { total, at: notedAt, soldSince }: SpotTotal,
): Promise<boolean> {
  const pref = await readSpotArrivalPref(user);
  const lastPromptedTotal = transferAmountString(total);
  if (!pref || pref.lastPromptedTotal === lastPromptedTotal) return false;
  let hasArrived = shouldPromptForArrival(pref, total);
  if (hasArrived && pref.notedAt !== undefined) {
    const sold = await soldSince(pref.notedAt);
    hasArrived = total - Number(pref.lastPromptedTotal) - sold >= LEAST_USDC;
  }
  const isNoted = await write(user, { ...pref, lastPromptedTotal, notedAt });
  return isNoted && hasArrived;
}

/** The user has agreed to this: what comes next is new, even if it is less than what was there. */
export async function noteSpotTotal(user: string, total: number, notedAt: number): Promise<void> {
  const pref = await readSpotArrivalPref(user);
  if (!pref) return;
  await write(user, { ...pref, lastPromptedTotal: transferAmountString(total), notedAt });
}

/** Who has moved money to Spot is not asked whether they want it back. Never fails. */
export async function noteOwnTransfer(
  user: string,
  { amount, toPerp = true, forEarn = false }: PendingSpotTransfer,
): Promise<void> {
  const pref = toPerp || forEarn ? null : await readSpotArrivalPref(user);
  if (!pref) return;
  const total = Number(pref.lastPromptedTotal) + Number(amount);
  await write(user, { ...pref, lastPromptedTotal: transferAmountString(total) });
}

export async function muteSpotArrivalPrompt(user: string): Promise<void> {
  await write(user, { ...((await readSpotArrivalPref(user)) ?? DEFAULT), muted: true });
}

/** Null when the device cannot be read: then nothing is known, and nobody should be asked. */
export async function readSpotArrivalPref(user: string): Promise<SpotArrivalPref | null> {
  try {
    const text = await keyValueStore.get(spotArrivalPromptStorageKey(user));
    const stored: unknown = text === null ? DEFAULT : JSON.parse(text);
    return isPref(stored) ? stored : DEFAULT;
  } catch {
    return null;
  }
}

const write = (user: string, pref: SpotArrivalPref): Promise<boolean> =>
  keyValueStore.set(spotArrivalPromptStorageKey(user), JSON.stringify(pref)).then(
    () => true,
    () => false,
  );

const isPref = (value: unknown): value is SpotArrivalPref =>
  isRecord(value) &&
  typeof value.muted === 'boolean' &&
  (value.lastPromptedTotal === null || typeof value.lastPromptedTotal === 'string');
