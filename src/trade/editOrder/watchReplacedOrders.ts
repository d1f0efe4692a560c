import { sessionWatch } from '@/core/intentSession';
import { overlayStore } from '@/core/overlay/overlay';
import { sureSleep } from '@/core/timers/sureSleep';
import { hydratePendingIntents, listPendingIntents } from '@/execution/intents/pendingIntents';
import { isDead } from '@/execution/intents/resolvePendingIntent';
import { readOrderEnd, type OrderEnd } from '@/execution/outcome/orderEnd';
import { reconcileUntilKnown } from '@/execution/outcome/reconcileOrderByCloid';
import { venueNowMs } from '@/execution/posting/venueClock';
import { t } from '@/i18n/translator';
import { dec, dSign, dStr, dSub } from '@/lib/exactDecimal';
import { splitSymbol } from '@/lib/priceFormat';
import { dexOf } from '@/lib/venueCoin';
import { tell } from '@/platform/dialogs';
import { userAccount } from '@/venue/userAccount';
import { tapName } from '../toast/sayAbout';
import {
  forgetReplacedOrder,
  isStillReplaced,
  readReplacedOrders,
  type ReplacedOrder,
} from './replacedOrders';

export interface ReplacedOrderRoad {
  /** By the venue's clock. */
  now(): number;
  wait(ms: number): Promise<void>;
  /** Whether the venue has taken the new order; null while it still may. */
  isPlaced(user: string, newCloid: string): Promise<boolean | null>;
  rests(order: ReplacedOrder): Promise<boolean>;
  readEnd(order: ReplacedOrder): Promise<OrderEnd>;
  /** Its user has cancelled it since. */
  isCancelledHere(order: ReplacedOrder): boolean;
}

const replacedOrderRoad: ReplacedOrderRoad = {
  now: venueNowMs,
  wait: sureSleep,
  async isPlaced(user, cloid) {
    await hydratePendingIntents(user);
    // Looked up before the venue is asked: it leaves the device once it is found there.
    const pending = listPendingIntents().find((intent) => intent.cloid === cloid);
    const question = { user, cloid, triggerPrimary: false };
    const { result, observedAtMs } = await reconcileUntilKnown(question);
    if (!result) return pending && !isDead(pending, observedAtMs) ? null : false;
    return !(result.status === 'error' && /rejected/i.test(result.venueStatus ?? ''));
  },
  rests: async ({ user, symbol, seen }) =>
    (await userAccount.fetchVenueOpenOrder(user, seen.oid, dexOf(symbol))) !== null,
  async readEnd({ user, seen }) {
    const end = await readOrderEnd({ user, ...seen });
    return end.at === null ? readOrderEnd({ user, ...seen, cloid: null }) : end;
  },
  isCancelledHere: ({ seen }) =>
    overlayStore.getState().tombstones.some(({ oid }) => oid === String(seen.oid)),
};

/** A cancel whose answer was lost has no end at the venue, but comes no later than this. */
const CANCELLED_AFTER_MS = 60_000;
const LOOK_EVERY_MS = 15_000;
/** What the venue can't account for must not cost its user's allowance for ever. */
const LOOK_AT_LEAST_EVERY_MS = 600_000;

/**
 * For what earlier runs of the app have left open: looks until the venue has told whether another
 * order has taken the place of each. If none has, its user is told. Never fails.
 */
export async function watchReplacedOrders(user: string, road = replacedOrderRoad): Promise<void> {
  const isSameUser = sessionWatch();
  const orders = await readReplacedOrders(user).catch(() => []);
  await Promise.all(orders.map((order) => watch(order, road, isSameUser)));
}

/** For one whose cancel was sent just now, and its answer lost. */
export const watchReplacedOrder = (order: ReplacedOrder, road = replacedOrderRoad): Promise<void> =>
  watch(order, road, sessionWatch());

async function watch(order: ReplacedOrder, road: ReplacedOrderRoad, isSameUser: () => boolean) {
  // Its user may be changing it anew.
  const isWanted = async () => (await isStillReplaced(order).catch(() => true)) && isSameUser();
  let waitMs = LOOK_EVERY_MS;
  while (await isWanted()) {
    const news = await lookAt(order, road).catch(() => 'unknown' as const);
    if (Array.isArray(news)) {
      if (!(await isWanted())) return;
      if (news.length > 0) await warn(order, news);
      if (isSameUser()) await forgetReplacedOrder(order);
      return;
    }
    await road.wait(waitMs);
    if (news === 'unknown') waitMs = Math.min(waitMs * 2, LOOK_AT_LEAST_EVERY_MS);
  }
}

/** What its user has to read; null while that is open. */
async function lookAt(order: ReplacedOrder, road: ReplacedOrderRoad): Promise<string[] | null> {
  const { user, symbol, seen, newCloid, at } = order;
  const isReplaced = newCloid ? await road.isPlaced(user, newCloid) : false;
  if (isReplaced === null) return null;
  if (isReplaced && seen.stops.length === 0) return [];
  if (!isReplaced && (await road.rests(order))) {
    const age = road.now() - at;
    // A time that lies ahead is from before the phone's clock was set back.
    return age < 0 || age >= CANCELLED_AFTER_MS ? [] : null;
  }
  const end = await road.readEnd(order);
  const isByChange =
    end.status === 'canceled' && end.at !== null && end.at < at + CANCELLED_AFTER_MS;
  if (!isByChange || road.isCancelledHere(order)) return [];
  const left = dec(end.left);
  const filled = dSub(dec(seen.origSz), left);
  const { base: coin } = splitSymbol(symbol);
  const news: string[] = [];
  if (!isReplaced) {
    const px = dStr(dec(seen.limitPx));
    news.push(t('qel:terminal.editNeverReplaced', { size: dStr(left), coin, px }));
  }
  if (seen.stops.length > 0 && dSign(filled) > 0) {
    news.push(t('qel:terminal.editFilledUnprotected', { size: dStr(filled), coin }));
  }
  return news;
}

const warn = ({ symbol }: ReplacedOrder, news: readonly string[]): Promise<void> =>
  tell({
    title: tapName(t('qel:terminal.editOrderTitle'), symbol),
    message: news.join('\n\n'),
    button: t('qel:orderForm.ok'),
  });
