import { errors } from '@/i18n/en/qel/errors';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import { keyValueStore } from '@/platform/keyValueStore';
import { expectedLegsFromParams } from '@/signing/actions/orderParams';
import { readSignedBytes } from '../posting/signedBytes';
import type { DurableOrderIntent } from './orderIntent';
import { readSurfaceRecords, secureRecord } from './surfaceRecords';

const DURABLE_ORDER_INTENT_VERSION = 2;
export const INTENT_KEY_PREFIX = 'vorlo.pendingIntent.v1.';

const orderKeys = (user: string): string => `${INTENT_KEY_PREFIX}${user.toLowerCase()}.order.`;

type IntentPlace = Pick<DurableOrderIntent, 'user' | 'surface'>;

const keyOf = ({ user, surface }: IntentPlace): string => orderKeys(user) + surface;

/** Holds the venue's time at which the app first met a record that it could not read. */
export const damageNotedKey = ({ user, surface }: IntentPlace): string =>
  `${INTENT_KEY_PREFIX}${user.toLowerCase()}.damageNoted.${surface}`;

/** Leaves the surface free, and the text of its damaged record on the device. */
export async function setAsideOrderIntent(
  place: IntentPlace,
  notedAt: number,
  store = keyValueStore,
): Promise<void> {
  const text = await store.get(keyOf(place));
  const { user, surface } = place;
  const asideKey = `vorlo.damagedIntent.v1.${user.toLowerCase()}.${surface}.${notedAt}`;
  if (text !== null) await store.set(asideKey, text);
  await store.remove(keyOf(place));
  await store.remove(damageNotedKey(place));
}

/**
 * Has to end well before a new order is posted. After a failure nothing of the order is left.
 * @param assertSignedIn throws once the order belongs to nobody who is signed in
 */
export async function persistDurableOrderIntent(
  intent: DurableOrderIntent,
  assertSignedIn: () => void,
  store = keyValueStore,
): Promise<void> {
  const notSecured = errors.requestNotSecured;
  await secureRecord(keyOf(intent), encode(intent), { assertSignedIn, notSecured, store });
}

/** A failed write leaves what was stored before: the only trace of an order that may be live. */
export const writeOrderIntent = (
  intent: DurableOrderIntent,
  store = keyValueStore,
): Promise<void> => store.set(keyOf(intent), JSON.stringify(encode(intent)));

export const clearDurableOrderIntent = (
  intent: IntentPlace,
  store = keyValueStore,
): Promise<void> => store.remove(keyOf(intent)).catch(() => {});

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
  const record = parsedJson(text);
  if (!isRecord(record)) return null;
  const { surface, user, cloid, nonce, params, at, expectedLegs } = record;
  if (!surface || surface !== key) return null;
  if (typeof user !== 'string' || user.toLowerCase() !== owner.toLowerCase()) return null;
  if (typeof cloid !== 'string' || !cloid || typeof nonce !== 'number') return null;

  const bytes = readSignedBytes(record);
  if (!bytes) return null;
  return {
    surface: key,
    user,
    cloid,
    params: params as DurableOrderIntent['params'],
    at: typeof at === 'number' ? at : nonce,
    ...bytes,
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
