import { clock } from '@/platform/clock';

const OWN_ORDER_ACK_WINDOW_MS = 30_000;
const MOST_ACKS = 200;

/** Order ids that this device saw filled, and when. */
const acks = new Map<number, number>();

/** The user has just seen this order filled: a notification about it would tell them again. */
export function noteOwnOrderAck(oid: number, at = clock.now()): void {
  if (!Number.isFinite(oid) || oid <= 0) return;
  acks.set(oid, at);
  if (acks.size <= MOST_ACKS) return;
  for (const [old, time] of acks) if (at - time > OWN_ORDER_ACK_WINDOW_MS) acks.delete(old);
}

/** Takes an id as notifications carry it: a number, or its digits. */
export function isOwnRecentOrderAck(oid: unknown, now = clock.now()): boolean {
  const id = typeof oid === 'string' && /^\d+$/.test(oid) ? Number(oid) : oid;
  const at = typeof id === 'number' ? acks.get(id) : undefined;
  return at !== undefined && now - at <= OWN_ORDER_ACK_WINDOW_MS;
}
