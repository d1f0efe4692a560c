import { sessionWatch } from '@/core/intentSession';
import { keyValueStore } from '@/platform/keyValueStore';
import { userLoads } from '../intents/userLoads';
import type { PendingMarginAdjust } from './marginAdjust';
import { readMarginAdjusts } from './marginAdjustRecords';

/** The changes whose outcome is open, by surface. */
let pending = new Map<string, PendingMarginAdjust>();
let corruptSurfaces = new Set<string>();

export const getPendingMarginAdjust = (surface: string): PendingMarginAdjust | undefined =>
  pending.get(surface);

export const setPendingMarginAdjust = (adjust: PendingMarginAdjust): void =>
  void pending.set(adjust.surface, adjust);

export const clearPendingMarginAdjust = (surface: string): void => void pending.delete(surface);

/** A record lies on the device that may stand for a live change, and cannot be read. */
export const hasCorruptMarginRecord = (surface: string): boolean => corruptSurfaces.has(surface);

/** Loads what earlier runs of the app left open for this user, once. Fails when the store does. */
export const hydratePendingMarginAdjusts = (
  user: string | undefined,
  store = keyValueStore,
): Promise<void> => loads.once(user, store);

const loads = userLoads(async (user, store) => {
  const isSameUser = sessionWatch();
  const { items, corrupt } = await readMarginAdjusts(user, store);
  if (!isSameUser()) return;
  corrupt.forEach((surface) => corruptSurfaces.add(surface));
  // What this run knows of a surface is newer than its record.
  items.filter(({ surface }) => !pending.has(surface)).forEach(setPendingMarginAdjust);
});

/** Whoever signs in next starts with none of them. The records stay for their user. */
export function clearAllPendingMarginAdjusts(): void {
  pending = new Map();
  corruptSurfaces = new Set();
  loads.forget();
}
