import { createStore } from 'zustand/vanilla';
import { sessionWatch } from '@/core/intentSession';
import { keyValueStore } from '@/platform/keyValueStore';
import { ensureVenueClockLoaded } from '../posting/venueClock';
import { clearDurableOrderIntent, readOrderIntents, writeOrderIntent } from './intentRecords';
import type { DurableOrderIntent } from './orderIntent';
import { userLoads } from './userLoads';

type PendingIntents = ReadonlyMap<string, DurableOrderIntent>;

/** The orders whose outcome is open, by surface. */
const store = createStore<PendingIntents>(() => new Map());
/** By surface: whose record it is. */
const corruptSurfaces = new Map<string, string>();

export const getPendingIntent = (surface: string): DurableOrderIntent | undefined =>
  store.getState().get(surface);

export const listPendingIntents = (): DurableOrderIntent[] => [...store.getState().values()];

export const subscribePendingIntents = (listener: () => void): (() => void) =>
  store.subscribe(listener);

export const setPendingIntent = (intent: DurableOrderIntent): void =>
  store.setState((intents) => new Map(intents).set(intent.surface, intent), true);

export function clearPendingIntent(surface: string): void {
  if (!getPendingIntent(surface)) return;
  const left = new Map(store.getState());
  left.delete(surface);
  store.setState(left, true);
}

/** What has ended in this run of the app, by id and nonce: an order may be signed several times. */
const ended = new Set<string>();

const bytesOf = ({ cloid, signed }: DurableOrderIntent): string => `${cloid} ${signed?.nonce}`;

/**
 * For an order of which nothing was carried out, nor will be. Its user may have signed out since, and
 * in again: then its record was loaded already, or is being loaded.
 */
export async function endIntent(intent: DurableOrderIntent, device = keyValueStore): Promise<void> {
  ended.add(bytesOf(intent));
  const { surface } = intent;
  const pending = getPendingIntent(surface);
  if (pending && bytesOf(pending) === bytesOf(intent)) clearPendingIntent(surface);
  await clearDurableOrderIntent(intent, device);
  // This one went past another, whose record it has taken the place of.
  const other = getPendingIntent(surface);
  if (other?.user === intent.user) await writeOrderIntent(other, device).catch(() => {});
}

/** A record lies on the device that may stand for a live order, and cannot be read. */
export const hasCorruptIntentRecord = (surface: string): boolean => corruptSurfaces.has(surface);

export const corruptIntentOwner = (surface: string): string | undefined =>
  corruptSurfaces.get(surface);

export const listCorruptSurfaces = (): string[] => [...corruptSurfaces.keys()];

export const unlockCorruptSurface = (surface: string): void => void corruptSurfaces.delete(surface);

/** Loads what earlier runs of the app left open for this user, once. Fails when the store does. */
export const hydratePendingIntents = (
  user: string | undefined,
  device = keyValueStore,
): Promise<void> => loads.once(user, device);

const loads = userLoads(async (user, device) => {
  const isSameUser = sessionWatch();
  await ensureVenueClockLoaded();
  const { intents, corrupt } = await readOrderIntents(user, device);
  if (!isSameUser()) return;
  corrupt.forEach((surface) => corruptSurfaces.set(surface, user));
  // What this run knows of a surface is newer than its record.
  intents
    .filter((intent) => !getPendingIntent(intent.surface) && !ended.has(bytesOf(intent)))
    .forEach(setPendingIntent);
});

/** Whoever signs in next starts with none of them. The records stay for their user. */
export function clearAllPendingIntents(): void {
  loads.forget();
  corruptSurfaces.clear();
  if (store.getState().size > 0) store.setState(new Map(), true);
}
