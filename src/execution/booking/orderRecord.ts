import { isOneOf, isText } from '@/lib/checks';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import { isPositiveInteger } from '@/lib/wholeNumber';
import { clock } from '@/platform/clock';
import { keyValueStore } from '@/platform/keyValueStore';
import { perpParamsOf, spotParamsOf, type SignedOrderParams } from '@/signing/actions/orderParams';
import type { SpotIntentParams } from '@/signing/actions/spotIntentParams';
import { spotWireCoin } from '@/signing/markets/assetClass';
import type { VenueOrderResult } from '../outcome/orderResult';
import type { SignedAction } from '../posting/exchangeBody';
import { readSignedBytes } from '../posting/signedBytes';

/**
 * An order that the venue has acknowledged and the backend has still to book. It lies on the device
 * until the backend has done so or refuses it for good, so that no crash and no dead network loses it.
 */
export interface PendingOrderRecord {
  /** In lower case. */
  user: string;
  surface: string;
  cloid: string;
  /** The venue's id of the order. */
  oid: number;
  outcome: 'resting' | 'fired' | 'filled' | 'terminal';
  /** The venue's word for how a "terminal" order ended. */
  venueStatus?: string;
  order: { perp: SignedOrderParams } | { spot: SpotIntentParams };
  /** Proves that the order was the user's. Without it the backend can only look the order up. */
  signed?: SignedAction;
  at: number;
}

export interface AcknowledgedOrder {
  user: string;
  surface: string;
  cloid: string;
  params: unknown;
  signed?: SignedAction;
}

const ORDER_RECORD_VERSION = 1;
const KEY_PREFIX = 'vorlo.orderRecord.v1.';

const userKeys = (user: string): string => `${KEY_PREFIX}${user.toLowerCase()}.`;

export const orderRecordKey = (user: string, cloid: string): string =>
  userKeys(user) + cloid.toLowerCase();

/** Null when there is nothing to book, or nothing to book it by. */
export function pendingOrderRecordFor(
  { user, surface, cloid, params, signed }: AcknowledgedOrder,
  result: VenueOrderResult,
  at = clock.now(),
): PendingOrderRecord | null {
  const order = bookableOrder(params);
  const { oid } = result;
  if (!order || !isPositiveInteger(oid)) return null;
  // The backend finds a resting order by its id, a filled one only by its proof.
  if (result.status === 'filled' && !signed) return null;
  const venueStatus = result.status === 'error' ? result.venueStatus : undefined;
  return {
    user: user.toLowerCase(),
    surface,
    cloid,
    oid,
    outcome: result.status === 'error' ? 'terminal' : result.status,
    ...(venueStatus && { venueStatus }),
    order,
    ...(signed && { signed }),
    at,
  };
}

function bookableOrder(params: unknown): PendingOrderRecord['order'] | null {
  const perp = perpParamsOf(params);
  if (perp) return { perp };
  const spot = spotParamsOf(params);
  return spot && { spot };
}

export const persistPendingOrderRecord = (
  record: PendingOrderRecord,
  store = keyValueStore,
): Promise<void> =>
  store.set(orderRecordKey(record.user, record.cloid), JSON.stringify(encode(record)));

/**
 * Writes down that an acknowledged order has to be booked, which has to happen before the record of
 * the order itself goes. Where the device fails, the booking rests on this run of the app alone.
 */
export async function secureOrderRecord(
  order: AcknowledgedOrder,
  result: VenueOrderResult,
  store = keyValueStore,
): Promise<PendingOrderRecord | null> {
  const record = pendingOrderRecordFor(order, result);
  if (!record && result.status !== 'error') {
    console.warn(
      `[orders] no recordable identity for a venue-acked order (${result.status}) — nothing booked; the reconciler must adopt it`,
    );
  }
  if (!record) return null;
  await persistPendingOrderRecord(record, store).catch(() => {
    console.warn(
      `[intents] could not secure the record obligation for an order on device storage (surface ${order.surface}) — its booking rides on the in-session POST alone`,
    );
  });
  return record;
}

/** A store that cannot be read may still hold it. */
export const hasPendingOrderRecord = (user: string, cloid: string): Promise<boolean> =>
  keyValueStore.get(orderRecordKey(user, cloid)).then(
    (text) => text !== null,
    () => true,
  );

export const clearPendingOrderRecord = (user: string, cloid: string): Promise<void> =>
  keyValueStore.remove(orderRecordKey(user, cloid)).catch(() => {});

/** The readable ones. The others stay where they are: somebody may still recover the booking. */
export async function readPendingOrderRecords(user: string): Promise<PendingOrderRecord[]> {
  const keys = (await keyValueStore.keys()).filter((key) => key.startsWith(userKeys(user)));
  const texts = await Promise.all(keys.map((key) => keyValueStore.get(key)));
  return keys.flatMap((key, place) => {
    const text = texts[place];
    if (text == null) return [];
    const record = decode(text);
    if (record && orderRecordKey(record.user, record.cloid) === key) return [record];
    console.warn(
      `[orders] corrupt order-record obligation at ${key} — left in place, never posted (an order booking may need manual recovery)`,
    );
    return [];
  });
}

function encode({ order, signed, ...record }: PendingOrderRecord) {
  const market =
    'perp' in order
      ? { symbol: order.perp.symbol, params: order.perp }
      : {
          symbol: spotWireCoin(order.spot.pairIndex),
          assetClass: 'spot',
          pairIndex: order.spot.pairIndex,
          params: order.spot,
        };
  return { v: ORDER_RECORD_VERSION, ...record, ...market, ...signed };
}

function decode(text: string): PendingOrderRecord | null {
  const stored = parsedJson(text);
  if (!isRecord(stored) || !Number.isInteger(stored.v) || Number(stored.v) < 1) return null;
  const { user, surface, cloid, oid, outcome, venueStatus, at } = stored;
  const order = bookableOrder(stored.params);
  const bytes = readSignedBytes(stored);
  if (
    !order ||
    !bytes ||
    !isText(user) ||
    !isText(surface) ||
    !isText(cloid) ||
    !isPositiveInteger(oid) ||
    !isOutcome(outcome) ||
    (outcome === 'filled' && !bytes.signed) ||
    typeof at !== 'number'
  ) {
    return null;
  }
  return {
    user,
    surface,
    cloid,
    oid,
    outcome,
    ...(isText(venueStatus) && { venueStatus }),
    order,
    ...bytes,
    at,
  };
}

const isOutcome = isOneOf('resting', 'fired', 'filled', 'terminal');
