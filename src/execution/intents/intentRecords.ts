import { quietly } from '@/core/quietly';
import { isRecord } from '@/lib/record';
import { keyValueStore } from '@/platform/keyValueStore';
import { readSignedBytes } from '../signedBytes';
import { readSurfaceRecords } from '../surfaceRecords';
import { expectedLegsFromParams } from '../orderParams';
import type { DurableOrderIntent } from './orderIntent';

const DURABLE_ORDER_INTENT_VERSION = 2;
export const INTENT_KEY_PREFIX = 'vorlo.pendingIntent.v1.';

const NOT_SECURED =
  "Couldn't secure this request on device storage — nothing was submitted. Please try again.";

const orderKeys = (user: string): string => `${INTENT_KEY_PREFIX}${user.toLowerCase()}.order.`;

/**
 * Has to end well before a new order is posted. After a failure nothing of the order is left.
 * @param assertSignedIn throws once the order belongs to nobody who is signed in
 */
export async function persistDurableOrderIntent(
  intent: DurableOrderIntent,
  assertSignedIn: () => void,
  store = keyValueStore,
): Promise<void> {
  assertSignedIn();
  try {
    await writeOrderIntent(intent, store).catch((cause: unknown) => {
      throw new Error(NOT_SECURED, { cause });
    });
    assertSignedIn();
  } catch (error) {
    // It was never posted, and must not be posted by a later look at the record.
    await clearDurableOrderIntent(intent, store);
    throw error;
  }
}

/** A failed write leaves what was stored before: the only trace of an order that may be live. */
export const writeOrderIntent = (
  intent: DurableOrderIntent,
  store = keyValueStore,
): Promise<void> =>
  store.set(orderKeys(intent.user) + intent.surface, JSON.stringify(encode(intent)));

export const clearDurableOrderIntent = (
  { user, surface }: Pick<DurableOrderIntent, 'user' | 'surface'>,
  store = keyValueStore,
): Promise<void> => store.remove(orderKeys(user) + surface).catch(() => {});

export interface StoredIntents {
  intents: DurableOrderIntent[];
  /** Surfaces whose record cannot be read. It may stand for a live order. */
  corrupt: string[];
}

/** Fails when the device's store does: unread records are not absent ones. */
export async function readOrderIntents(
  user: string,
  store = keyValueStore,
): Promise<StoredIntents> {
  const { items: intents, corrupt } = await readSurfaceRecords(
    orderKeys(user),
    'order-intent',
    (text, surface) => decode(text, user, surface),
    store,
  );
  return { intents, corrupt };
}

function encode({ surface, user, cloid, params, at, signed, expiresAt, legs }: DurableOrderIntent) {
  return {
    v: DURABLE_ORDER_INTENT_VERSION,
    surface,
    user,
    cloid,
    params,
    at,
    ...signed,
    ...(expiresAt === null ? { everUnbounded: true } : { maxExpiresAfter: expiresAt }),
    expectedLegs: legs,
  };
}

function decode(text: string, owner: string, key: string): DurableOrderIntent | null {
  const record: unknown = quietly(() => JSON.parse(text));
  if (!isRecord(record)) return null;
  const { surface, user, cloid, nonce, params, at, expectedLegs } = record;
  if (!surface || surface !== key) return null;
  if (typeof user !== 'string' || user.toLowerCase() !== owner.toLowerCase()) return null;
  if (typeof cloid !== 'string' || !cloid || typeof nonce !== 'number') return null;

  const signed = readSignedBytes(record);
  return {
    surface: key,
    user,
    cloid,
    params: params as DurableOrderIntent['params'],
    at: typeof at === 'number' ? at : nonce,
    ...(signed && { signed }),
    expiresAt: lastExpiry(record),
    legs:
      typeof expectedLegs === 'number'
        ? expectedLegs
        : expectedLegsFromParams(isRecord(params) ? params : {}),
    restored: true,
  };
}

function lastExpiry({ expiresAfter, maxExpiresAfter, everUnbounded }: Record<string, unknown>) {
  if (everUnbounded === true || typeof expiresAfter !== 'number') return null;
  return typeof maxExpiresAfter === 'number'
    ? Math.max(expiresAfter, maxExpiresAfter)
    : expiresAfter;
}
