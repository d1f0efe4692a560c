import { createSequence } from '@/core/inSequence';
import { EARN_INTENT_SURFACE, isIntentSurfaceBusy } from '@/execution/intents/intentSurface';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import { clock } from '@/platform/clock';
import { keyValueStore } from '@/platform/keyValueStore';
import type { PendingSpotTransfer } from './spotTransferLedger';

/*
 * The one transfer of each user whose outcome is open. The transfer sheet and earn write it between
 * the signature and the submit; while it exists, nothing else is moved between spot and perps.
 */

/** By wallet in lower case; so below. Records outlive a sign-out, like those on the device. */
const records = new Map<string, PendingSpotTransfer>();
/** Whose record on the device is no longer news. */
const loaded = new Set<string>();
/** A removal that is tried again must not meet the record that was written meanwhile. */
const inSequence = createSequence();

export const pendingSpotTransferStorageKey = (user: string): string =>
  `vorlo.pendingSpotTransfer.v1:${user.toLowerCase()}`;

export const getPendingSpotTransfer = (user: string): PendingSpotTransfer | null =>
  records.get(user.toLowerCase()) ?? null;

export const hasPendingSpotTransfer = (user: string): boolean =>
  getPendingSpotTransfer(user) !== null;

/** Fails while the device cannot be read: then there may be one. */
export async function hydratePendingSpotTransfer(
  user: string,
): Promise<PendingSpotTransfer | null> {
  const record = await readRecord(user.toLowerCase());
  // Of a clock that was set back since: the transfer would be in doubt until it has caught up.
  if (record && record.tapAt > clock.now()) record.tapAt = clock.now();
  return record;
}

async function readRecord(owner: string): Promise<PendingSpotTransfer | null> {
  if (loaded.has(owner)) return getPendingSpotTransfer(owner);
  const text = await keyValueStore.get(pendingSpotTransferStorageKey(owner));
  // What was written or settled while the device was read is newer than its answer.
  if (loaded.has(owner)) return getPendingSpotTransfer(owner);
  loaded.add(owner);
  if (text === null) return null;
  const stored = parsedJson(text);
  if (isPendingSpotTransfer(stored)) records.set(owner, stored);
  else void removeStored(owner).catch(() => {});
  return getPendingSpotTransfer(owner);
}

/** Nothing may be submitted before it has resolved. */
export async function setPendingSpotTransfer(
  user: string,
  record: PendingSpotTransfer,
): Promise<void> {
  const owner = user.toLowerCase();
  records.set(owner, record);
  loaded.add(owner);
  const write = () =>
    keyValueStore.set(pendingSpotTransferStorageKey(owner), JSON.stringify(record));
  try {
    await inSequence(() => write().catch(write));
  } catch (error) {
    if (records.get(owner) === record) records.delete(owner);
    throw error;
  }
}

/**
 * Never fails: a record that stays on the device is settled by the ledger after the next start.
 * @param settled the record that was judged; one that was written since then stays
 */
export async function clearPendingSpotTransfer(
  user: string,
  settled?: PendingSpotTransfer,
): Promise<void> {
  const owner = user.toLowerCase();
  if (settled && records.get(owner) !== settled) return;
  records.delete(owner);
  loaded.add(owner);
  await removeStored(owner).catch(() =>
    console.warn(
      '[transfer] pending record not cleared from storage — resolves via the ledger diff on next open',
    ),
  );
}

function removeStored(owner: string): Promise<void> {
  const remove = () => keyValueStore.remove(pendingSpotTransferStorageKey(owner));
  return inSequence(() => remove().catch(remove));
}

/** Whether money may be on its way, so that nothing must be moved in the background. */
export async function spotTransferHoldsSweep(user: string): Promise<boolean> {
  if (isIntentSurfaceBusy({ wallet: user }, EARN_INTENT_SURFACE)) return true;
  return hydratePendingSpotTransfer(user).then(
    (record) => record !== null,
    () => true,
  );
}

const isPendingSpotTransfer = (value: unknown): value is PendingSpotTransfer =>
  isRecord(value) &&
  typeof value.amount === 'string' &&
  /^\d+(\.\d{1,6})?$/.test(value.amount) &&
  Number.isFinite(value.tapAt) &&
  isTransferIdentity(value) &&
  (value.toPerp === undefined || typeof value.toPerp === 'boolean');

export const isTransferIdentity = ({
  seenHashes,
  venueAnchorMs,
}: Record<string, unknown>): boolean =>
  Array.isArray(seenHashes) &&
  seenHashes.every((hash) => typeof hash === 'string') &&
  (venueAnchorMs === undefined || Number.isFinite(venueAnchorMs));
