import type { Href } from 'expo-router';
import { sessionWatch } from '@/core/intentSession';
import { anyIntentSurfaceBusy } from '@/execution/intents/intentSurface';
import {
  isCancelledHere,
  isOwnRecentOrderAck,
  takeRefusedOrder,
} from '@/execution/order/ownOrderAcks';
import { t } from '@/i18n/translator';
import type { ArrivedPush } from '@/platform/pushService.types';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { useToast } from '@/ui/notices/toast';
import { readKnownFacts } from '../inbox/knownFacts';
import { renderNotification } from '../inbox/notificationText';
import { linkOfPush } from './pushTaps';

const HEADS_UP_MS = 4000;

const HEADS_UP_TYPES = new Set([
  'trade.filled',
  'trade.tp_triggered',
  'trade.sl_triggered',
  'trade.canceled',
  'trade.twap_done',
  'money.deposit_credited',
  'money.deposit_detected',
  'money.previous_wallet_step',
  'money.withdrawal_completed',
  'money.withdrawal_failed',
  'money.reward_paid',
  'money.referral_first_reward',
]);

/**
 * What becomes of stops when their position has closed, or the other one has filled. That is the news,
 * and this would cover it.
 */
const MERE_CONSEQUENCES = new Set<unknown>(['reduceOnlyCanceled', 'siblingFilledCanceled']);

export const headsUpEligible = (type: unknown): type is string =>
  typeof type === 'string' && (/^(risk|market)\./.test(type) || HEADS_UP_TYPES.has(type));

/** Tells in the app what the system would tell over another one. */
export async function showHeadsUp({ title, body, data }: ArrivedPush): Promise<void> {
  const { type, oid, status } = data;
  if (!headsUpEligible(type) || MERE_CONSEQUENCES.has(status)) return;
  const isSameUser = sessionWatch();
  if (oid !== undefined) {
    await ownOrdersAnswered();
    // The user has just read the receipt of their own order.
    if (!isSameUser() || isOwnRecentOrderAck(oid)) return;
    if (type === 'trade.canceled' && (isCancelledHere(oid) || takeRefusedOrder(data))) return;
  }
  const facts = await readKnownFacts(data);
  if (!isSameUser()) return;
  const own = renderNotification(type, data, t, facts);
  const heading = own?.title || title;
  const text = own?.body || body;
  const message = text || heading;
  if (!message) return;
  const link = linkOfPush(data);
  useToast.getState().show(message, {
    title: text ? heading || null : null,
    placement: 'top',
    durationMs: HEADS_UP_MS,
    onPress: link ? () => pushGuarded(link as Href) : null,
  });
}

const ANSWER_CHECK_MS = 250;
const MOST_ANSWER_CHECKS = 20;

/** A push may overtake the venue's answer to the very order that it tells of. */
async function ownOrdersAnswered(): Promise<void> {
  let checks = 0;
  do {
    await new Promise((resolve) => setTimeout(resolve, ANSWER_CHECK_MS));
    checks += 1;
  } while (anyIntentSurfaceBusy() && checks < MOST_ANSWER_CHECKS);
}
