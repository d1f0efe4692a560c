import { sessionWatch } from '@/core/intentSession';
import { isRecord } from '@/lib/record';
import { secureOrderRecord } from '../booking/orderRecord';
import { armedTriggerRowByCloid } from '../outcome/armedTrigger';
import { isTriggerPrimaryAction } from '../outcome/orderAnswer';
import { withUnconfirmedChildLegs, type VenueOrderResult } from '../outcome/orderResult';
import { reconcileOrderByCloid, reconcileUntilKnown } from '../outcome/reconcileOrderByCloid';
import { submitOrderReconciled } from '../outcome/submitOrderReconciled';
import type { SignedAction } from '../posting/exchangeBody';
import { NONCE_MAX_AHEAD_MS } from '../posting/nonce';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { ensureVenueClockLoaded, EXPIRY_CLOCK_SKEW_MS } from '../posting/venueClock';
import { CorruptIntentRecordError, OrderUnverifiedError } from '../posting/venueErrors';
import { endOldLock, LONGEST_ORDER_LIFE_MS } from './damagedIntents';
import { clearDurableOrderIntent, writeOrderIntent } from './intentRecords';
import type { DurableOrderIntent } from './orderIntent';
import {
  clearPendingIntent,
  endIntent,
  getPendingIntent,
  hasCorruptIntentRecord,
  setPendingIntent,
} from './pendingIntents';

/** So long after its end a missing order counts as never carried out: the venue's records may lag. */
const ABSENCE_MARGIN_MS = 30_000;
/** Whoever wants to get out of a position waits no longer for each answer about an earlier order. */
const HURRIED_ANSWER_MS = 2000;

export interface ResolvedOrderIntent {
  /** With the bytes that were sent last. */
  intent: DurableOrderIntent;
  result: VenueOrderResult;
}

export interface ResolveOptions {
  /** Signs the same order anew, under its old id: for records that hold no signed bytes. */
  resign?: (intent: DurableOrderIntent) => Promise<SignedAction>;
  /** Throws to forbid that anything is sent. */
  assertMayResend?: (intent: DurableOrderIntent) => Promise<void>;
  /** The next order does no harm if this one was carried out after all, and must not wait for it. */
  isNextHarmless?: boolean;
  road?: OrderRoad;
}

/**
 * Finds out what became of the order that is open on a surface: asks the venue, and sends the same
 * bytes again when it does not know the order. Null when nothing is open. Throws an
 * `OrderUnverifiedError` while the order may still be carried out; it then stays open.
 * The caller holds the surface.
 */
export async function resolvePendingIntent(
  surface: string,
  { resign, assertMayResend, isNextHarmless = false, road: way = orderRoad }: ResolveOptions = {},
): Promise<ResolvedOrderIntent | null> {
  const isSameUser = sessionWatch();
  const road = isNextHarmless ? inHurry(way) : way;
  if (hasCorruptIntentRecord(surface)) await endOldLock(surface, road);
  if (hasCorruptIntentRecord(surface)) throw new CorruptIntentRecordError('order');
  const intent = getPendingIntent(surface);
  if (!intent || !isSameUser()) return null;
  await ensureVenueClockLoaded();
  /** Has to follow every wait: the store may belong to somebody else by now. */
  const assertSameUser = () => {
    if (!isSameUser()) throw new OrderUnverifiedError();
  };

  const settle = async (
    settled: DurableOrderIntent,
    result: VenueOrderResult,
  ): Promise<ResolvedOrderIntent> => {
    await secureOrderRecord(settled, result, road.store);
    if (result.status === 'error' && !result.partial) await endIntent(settled, road.store);
    assertSameUser();
    clearPendingIntent(surface);
    await clearDurableOrderIntent(settled, road.store);
    return { intent: settled, result };
  };

  /** What is sent is on the device before, as at the first time. */
  const signAnew = async (unsigned: DurableOrderIntent): Promise<SignedIntent> => {
    if (!resign) throw new OrderUnverifiedError();
    const signed = await resign(unsigned);
    assertSameUser();
    const sent = withNewBytes(unsigned, signed);
    await writeOrderIntent(sent, road.store).catch(() => {
      throw new OrderUnverifiedError();
    });
    assertSameUser();
    setPendingIntent(sent);
    return sent;
  };

  const marginMs = isNextHarmless ? 0 : ABSENCE_MARGIN_MS;
  const first = await reconcileOrderByCloid(questionOf(intent), road);
  const known = first.result ?? (await armedTriggerOf(intent, road));
  assertSameUser();
  if (known) return settle(intent, withUnconfirmedChildLegs(known, intent.legs));
  if (isDead(intent, first.observedAtMs, marginMs)) return settle(intent, EXPIRED);

  await assertMayResend?.(intent);
  assertSameUser();
  const sent = isSigned(intent) ? intent : await signAnew(intent);

  const answer = await submitOrderReconciled(sent.signed, sent, isSameUser, road);
  if (answer.status !== 'error') return settle(sent, answer);

  // The refusal of a repeated order may only say that the first one was carried out.
  const lookAgain = isNextHarmless ? reconcileOrderByCloid : reconcileUntilKnown;
  const sighting = await lookAgain(questionOf(sent), road);
  const found = sighting.result ?? (await armedTriggerOf(sent, road));
  if (found) return settle(sent, withUnconfirmedChildLegs(found, sent.legs));
  if (isDead(sent, sighting.observedAtMs, marginMs)) return settle(sent, answer);
  throw new OrderUnverifiedError();
}

const inHurry = (road: OrderRoad): OrderRoad => ({
  ...road,
  ask: (request, url) => road.ask(request, url, HURRIED_ANSWER_MS),
  post: (action, nonce, signature, expiresAfter) =>
    road.post(action, nonce, signature, expiresAfter, HURRIED_ANSWER_MS),
});

/** A conditional order counts "triggered" as good news, also after a restart. */
const intentIsTriggerPrimary = ({ signed, params }: DurableOrderIntent): boolean =>
  signed ? isTriggerPrimaryAction(signed.action) : isRecord(params) && isRecord(params.trigger);

type SignedIntent = DurableOrderIntent & { signed: SignedAction };

const isSigned = (intent: DurableOrderIntent): intent is SignedIntent =>
  intent.signed !== undefined;

const questionOf = (intent: DurableOrderIntent) => ({
  user: intent.user,
  cloid: intent.cloid,
  triggerPrimary: intentIsTriggerPrimary(intent),
});

/** The venue may list a waiting conditional order that its order status does not know yet. */
const armedTriggerOf = async (intent: DurableOrderIntent, road: OrderRoad) =>
  intentIsTriggerPrimary(intent) ? armedTriggerRowByCloid(intent, road) : null;

/** Bytes that were signed earlier may still be on their way: the latest expiry of all counts. */
function withNewBytes(intent: DurableOrderIntent, signed: SignedAction): SignedIntent {
  const { expiresAfter } = signed;
  const expiresAt =
    intent.expiresAt === null || expiresAfter === undefined
      ? null
      : Math.max(intent.expiresAt, expiresAfter);
  return { ...intent, signed, expiresAt };
}

const EXPIRED: VenueOrderResult = { status: 'error', message: 'it expired' };

/**
 * Whether an order that the venue does not know can never be carried out any more, by the venue's
 * own clock alone.
 * @param observedAtMs when the venue did not know it; null when that is unknown
 */
export function isDead(
  { signed, at, expiresAt }: Pick<DurableOrderIntent, 'signed' | 'at' | 'expiresAt'>,
  observedAtMs: number | null,
  marginMs = ABSENCE_MARGIN_MS,
): boolean {
  if (observedAtMs === null) return false;
  // What an old version of the app signed is not written down. It must not be signed anew for ever.
  if (!signed && observedAtMs > at + LONGEST_ORDER_LIFE_MS) return true;
  if (expiresAt === null) return false;
  if (observedAtMs > expiresAt + EXPIRY_CLOCK_SKEW_MS + marginMs) return true;
  // Made under a wrong date, it was never taken, and would be on that day: it must not wait for it.
  return (
    signed !== undefined &&
    signed.expiresAfter === expiresAt &&
    signed.nonce > observedAtMs + NONCE_MAX_AHEAD_MS
  );
}
