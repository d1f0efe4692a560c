import { DAY_MS } from '@/lib/durations';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import { isPositiveInteger } from '@/lib/wholeNumber';
import { clock } from '@/platform/clock';
import { keyValueStore } from '@/platform/keyValueStore';

/** How often the backend has found nothing to book for an order. */
export interface FilledRecordReplayState {
  replays: number;
  /** Epoch milliseconds. The record is left alone for a day from then on. */
  suspendedAt?: number;
}

interface RecordedOrder {
  user: string;
  cloid: string;
}

const SUSPENDED_ORDER_RECORD_RETRY_MS = DAY_MS;

export const filledRecordReplaysKey = (user: string, cloid: string): string =>
  `vorlo.orderRecordFilledReplays.v1.${user.toLowerCase()}.${cloid.toLowerCase()}`;

const keyOf = ({ user, cloid }: RecordedOrder) => filledRecordReplaysKey(user, cloid);

/* Only a count: where the device's store fails, the record is simply posted again. */

export const writeOrderRecordReplayState = (
  order: RecordedOrder,
  state: FilledRecordReplayState,
): Promise<void> => keyValueStore.set(keyOf(order), JSON.stringify(state)).catch(() => {});

export const clearFilledRecordReplays = (order: RecordedOrder): Promise<void> =>
  keyValueStore.remove(keyOf(order)).catch(() => {});

export async function readReplayState(
  order: RecordedOrder,
): Promise<FilledRecordReplayState | null> {
  const text = await keyValueStore.get(keyOf(order)).catch(() => null);
  const stored = parsedJson(text);
  // The first versions kept the bare count.
  const state = isRecord(stored) ? stored : { replays: stored };
  const replays = isPositiveInteger(state.replays) ? state.replays : 0;
  const suspendedAt = Number.isFinite(state.suspendedAt) ? Number(state.suspendedAt) : undefined;
  if (replays === 0 && suspendedAt === undefined) return null;
  return { replays, ...(suspendedAt !== undefined && { suspendedAt }) };
}

/** A suspension that lies in the future was written under a wrong clock, and holds nothing. */
export async function isOrderRecordReplayHeld(
  order: RecordedOrder,
  now = clock.now(),
): Promise<boolean> {
  const { suspendedAt } = (await readReplayState(order)) ?? {};
  return (
    suspendedAt !== undefined &&
    suspendedAt <= now &&
    now - suspendedAt < SUSPENDED_ORDER_RECORD_RETRY_MS
  );
}
