import type { NotificationData } from '@contract/backend';
import { hlCoin } from '@/lib/venueCoin';
import { clock } from '@/platform/clock';
import type { OrderParams } from '@/signing/actions/orderParams';
import { spotWireCoin } from '@/signing/markets/assetClass';

const OWN_ORDER_ACK_WINDOW_MS = 30_000;
const MOST_ACKS = 200;

/** Order ids that this device saw filled, and when. */
const acks = new Map<number, number>();
/** Order ids that this device cancelled, and when. */
const cancelled = new Map<number, number>();

/** The user has just seen this order filled: a notification about it would tell them again. */
export function noteOwnOrderAck(oid: number, at = clock.now()): void {
  note(acks, oid, at);
}

/**
 * Whoever cancels an order reads so at once: the news of it would tell them again. Whoever changes an
 * order or a stop reads that it is updated, and "cancelled" would take that back. Call it before such
 * a change: the news may come before the answer.
 */
export function noteCancelledHere(oids: readonly (number | string)[], at = clock.now()): void {
  for (const oid of oids) note(cancelled, Number(oid), at);
}

/** By its terms: the venue names no id to whoever sends an order that it refuses. */
let lastRefused = { terms: '', at: -Infinity };

const termsOf = (coin: unknown, isBuy: boolean, size: unknown): string =>
  [coin, isBuy, Number(size)].join();

/** The user reads why an order was refused, and what would help: the news of it would cover that. */
export function noteRefusedOrder(order: OrderParams, at = clock.now()): void {
  const isPerp = 'symbol' in order;
  const coin = isPerp ? hlCoin(order.symbol) : spotWireCoin(order.pairIndex);
  const isBuy = order.side === 'long' || order.side === 'buy';
  lastRefused = { terms: termsOf(coin, isBuy, order.size), at };
}

/** Whether this is the news of that order. True once. */
export function takeRefusedOrder(
  { coin, side, sz, status }: NotificationData,
  now = clock.now(),
): boolean {
  if (!/rejected$/i.test(String(status))) return false;
  // So only a stop ends, and its position is still open.
  if (status === 'marketOrderNoLiquidityRejected') return false;
  const { terms, at } = lastRefused;
  if (terms !== termsOf(coin, /^b/i.test(String(side)), sz)) return false;
  lastRefused = { terms: '', at: -Infinity };
  return now - at <= OWN_ORDER_ACK_WINDOW_MS;
}

/** Takes an id as notifications carry it: a number, or its digits. */
export const isOwnRecentOrderAck = (oid: unknown, now = clock.now()): boolean =>
  isRecent(acks, oid, now);

export const isCancelledHere = (oid: unknown, now = clock.now()): boolean =>
  isRecent(cancelled, oid, now);

function note(noted: Map<number, number>, oid: number, at: number): void {
  if (!Number.isFinite(oid) || oid <= 0) return;
  noted.set(oid, at);
  if (noted.size <= MOST_ACKS) return;
  for (const [old, time] of noted) if (at - time > OWN_ORDER_ACK_WINDOW_MS) noted.delete(old);
}

function isRecent(noted: ReadonlyMap<number, number>, oid: unknown, now: number): boolean {
  const id = typeof oid === 'string' && /^\d+$/.test(oid) ? Number(oid) : oid;
  const at = typeof id === 'number' ? noted.get(id) : undefined;
  return at !== undefined && now - at <= OWN_ORDER_ACK_WINDOW_MS;
}
