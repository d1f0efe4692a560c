import { createStore } from 'zustand/vanilla';
import { resetWalletKind } from '@/auth/walletKind';
import { advanceIntentSession, currentIntentSessionGeneration } from '@/core/intentSession';
import { keyValueStore } from '@/platform/keyValueStore';
import { ensureVenueClockLoaded } from '../venueClock';
import { readOrderIntents } from './intentRecords';
import type { DurableOrderIntent } from './orderIntent';

type PendingIntents = ReadonlyMap<string, DurableOrderIntent>;

/** The orders whose outcome is open, by surface. */
const store = createStore<PendingIntents>(() => new Map());
const corruptSurfaces = new Set<string>();
/** By user. Each ends when the user's records are in the store. */
let loads = new Map<string, Promise<void>>();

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

/** A record lies on the device that may stand for a live order, and cannot be read. */
export const hasCorruptIntentRecord = (surface: string): boolean => corruptSurfaces.has(surface);

/**
 * Loads what earlier runs of the app left open for this user, once. Every caller waits until it is
 * there: an order that did not would go out over an unsettled one. Fails when the store does.
 */
export function hydratePendingIntents(
  user: string | undefined,
  device = keyValueStore,
): Promise<void> {
  if (!user) return Promise.resolve();
  const key = user.toLowerCase();
  const known = loads.get(key);
  if (known) return known;
  const current = loads;
  const load = loadIntents(key, device).catch((error: unknown) => {
    current.delete(key); // the next caller reads again
    throw error;
  });
  current.set(key, load);
  return load;
}

async function loadIntents(user: string, device: typeof keyValueStore): Promise<void> {
  const generation = currentIntentSessionGeneration();
  await ensureVenueClockLoaded();
  const { intents, corrupt } = await readOrderIntents(user, device);
  if (generation !== currentIntentSessionGeneration()) return;
  corrupt.forEach((surface) => corruptSurfaces.add(surface));
  // What this run knows of a surface is newer than its record.
  intents.filter(({ surface }) => !getPendingIntent(surface)).forEach(setPendingIntent);
}

/** Whoever signs in next starts with none of the intents, and none of the flows, of the last user. */
export function clearAllPendingIntents(): void {
  resetWalletKind();
  advanceIntentSession();
  loads = new Map();
  corruptSurfaces.clear();
  if (store.getState().size > 0) store.setState(new Map(), true);
}
