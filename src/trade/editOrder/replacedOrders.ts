import { sessionWatch } from '@/core/intentSession';
import { errors } from '@/i18n/en/qel/errors';
import { isText, maybe, recordOf } from '@/lib/checks';
import { parsedJson } from '@/lib/parsedJson';
import { keyValueStore } from '@/platform/keyValueStore';
import type { VenueOpenOrder } from '@/venue/orders/orderReads';

/**
 * A resting order that has to go before another can take its place. It stays on the device until the
 * new one stands, or the user has read that it doesn't: the app may end in between.
 */
export interface ReplacedOrder {
  user: string;
  symbol: string;
  /** As its user saw it. */
  seen: Pick<VenueOpenOrder, 'oid' | 'cloid' | 'limitPx' | 'origSz'> & {
    stops: readonly unknown[];
  };
  /** The new one's id; absent until it is on its way. */
  newCloid?: string;
  /** When this was written, by the venue's clock. */
  at: number;
}

const keysOf = (user: string): string => `vorlo.replacedOrder.v1.${user.toLowerCase()}.`;

type OrderPlace = Pick<ReplacedOrder, 'user' | 'seen'>;

const keyOf = ({ user, seen }: OrderPlace): string => keysOf(user) + seen.oid;

/** By its key: whoever has written or read it in this session sees to it. */
const takenCareOf = new Map<string, () => boolean>();

/** Has to end well before the order is cancelled. */
export async function persistReplacedOrder(order: ReplacedOrder): Promise<void> {
  takenCareOf.set(keyOf(order), sessionWatch());
  try {
    await keyValueStore.set(keyOf(order), JSON.stringify(order));
  } catch (cause) {
    throw new Error(errors.requestNotSecured, { cause });
  }
}

/** False once it is settled, or is being replaced anew. */
export const isStillReplaced = async (order: ReplacedOrder): Promise<boolean> =>
  parse(await keyValueStore.get(keyOf(order)))?.at === order.at;

/** What stays is settled after the next start. */
export const forgetReplacedOrder = (order: OrderPlace): Promise<void> =>
  keyValueStore.remove(keyOf(order)).catch(() => {});

/** What earlier sessions have left open for this user. Each is given out once in a session. */
export async function readReplacedOrders(user: string): Promise<ReplacedOrder[]> {
  const isSameUser = sessionWatch();
  const keys = (await keyValueStore.keys()).filter(
    (key) => key.startsWith(keysOf(user)) && !takenCareOf.get(key)?.(),
  );
  keys.forEach((key) => takenCareOf.set(key, isSameUser));
  const texts = await Promise.all(keys.map((key) => keyValueStore.get(key)));
  return texts.map(parse).filter((order) => order !== null);
}

const isReplacedOrder = recordOf<ReplacedOrder>({
  user: isText,
  symbol: isText,
  seen: recordOf<ReplacedOrder['seen']>({
    oid: Number.isFinite,
    cloid: maybe(isText),
    limitPx: isText,
    origSz: isText,
    stops: Array.isArray,
  }),
  newCloid: maybe(isText),
  at: Number.isFinite,
});

function parse(text: string | null): ReplacedOrder | null {
  const order = parsedJson(text);
  return isReplacedOrder(order) ? order : null;
}
