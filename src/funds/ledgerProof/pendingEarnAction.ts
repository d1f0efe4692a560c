import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import { keyValueStore } from '@/platform/keyValueStore';
import type { PendingEarnAction } from './earnLedger';
import { isTransferIdentity } from './pendingSpotTransfer';

/*
 * The one lending action of each wallet whose outcome is open. It is on the device before it is
 * signed; while it exists, nothing else is lent or taken back.
 */

/** By wallet. Records outlive a sign-out, like those on the device. */
const records = new Map<string, PendingEarnAction>();
/** Whose record on the device is no longer news. */
const loaded = new Set<string>();

const keyOf = (wallet: string): string => wallet.trim().toLowerCase();

export const pendingEarnStorageKey = (wallet: string): string =>
  `vorlo.pendingEarn.${keyOf(wallet)}`;

const getPendingEarnAction = (wallet: string): PendingEarnAction | null =>
  records.get(keyOf(wallet)) ?? null;

/**
 * Fails while the device cannot be read. It fails once for a damaged record and then passes it over:
 * money that only moves between the user's own balances must not be locked in for good.
 */
export async function hydratePendingEarnAction(
  wallet: string,
  store = keyValueStore,
): Promise<PendingEarnAction | null> {
  const owner = keyOf(wallet);
  if (loaded.has(owner)) return getPendingEarnAction(owner);
  const text = await store.get(pendingEarnStorageKey(owner));
  if (loaded.has(owner)) return getPendingEarnAction(owner);
  loaded.add(owner);
  if (text === null) return null;
  const stored: unknown = JSON.parse(text);
  if (!isPendingEarnAction(stored)) throw new Error('corrupt pending Earn record');
  records.set(owner, stored);
  return stored;
}

/**
 * The same for the background. A damaged record is none to it, and is left to the next Earn action,
 * which has to tell its owner.
 */
export async function findPendingEarnAction(wallet: string): Promise<PendingEarnAction | null> {
  if (!loaded.has(keyOf(wallet))) {
    const text = await keyValueStore.get(pendingEarnStorageKey(wallet));
    if (text !== null && !isPendingEarnAction(parsedJson(text))) return null;
  }
  return hydratePendingEarnAction(wallet);
}

/** Nothing may be signed before it has resolved. */
export async function setPendingEarnAction(
  wallet: string,
  record: PendingEarnAction,
  store = keyValueStore,
): Promise<void> {
  await store.set(pendingEarnStorageKey(wallet), JSON.stringify(record));
  records.set(keyOf(wallet), record);
  loaded.add(keyOf(wallet));
}

/** When it fails, the record is settled once more after the next start. */
export async function clearPendingEarnAction(wallet: string, store = keyValueStore): Promise<void> {
  records.delete(keyOf(wallet));
  loaded.add(keyOf(wallet));
  await store.remove(pendingEarnStorageKey(wallet));
}

const isPendingEarnAction = (value: unknown): value is PendingEarnAction =>
  isRecord(value) &&
  (value.operation === 'supply' || value.operation === 'withdraw') &&
  (value.amount === null || typeof value.amount === 'string') &&
  [value.tapAt, value.nonce, value.expiresAfter].every(Number.isFinite) &&
  (value.fromPerps === undefined || typeof value.fromPerps === 'string') &&
  (value.isReturnNoted === undefined || value.isReturnNoted === true) &&
  isTransferIdentity(value);
