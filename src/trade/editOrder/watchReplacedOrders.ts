import { sessionWatch } from '@/core/intentSession';
import { sureTimeout } from '@/core/timers/sureTimers';
import { hydratePendingIntents, listPendingIntents } from '@/execution/intents/pendingIntents';
import { reconcileUntilKnown } from '@/execution/outcome/reconcileOrderByCloid';
import { readSizeLeft } from '@/execution/outcome/sizeLeft';
import { t } from '@/i18n/translator';
import { dec, dSign, dStr, dSub } from '@/lib/exactDecimal';
import { splitSymbol } from '@/lib/priceFormat';
import { dexOf } from '@/lib/venueCoin';
import { clock } from '@/platform/clock';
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
  now(): number;
  wait(ms: number): Promise<void>;
  /** The order with this id is on the device, and the ticket asks what became of it. */
  isPending(user: string, cloid: string): Promise<boolean>;
  /** The venue has taken the order with this id. */
  isPlaced(user: string, cloid: string): Promise<boolean>;
  rests(order: ReplacedOrder): Promise<boolean>;
  /** What was left of it when it ended. */
  readLeft(order: ReplacedOrder): Promise<string>;
}

const replacedOrderRoad: ReplacedOrderRoad = {
  now: () => clock.now(),
  wait: (ms) => new Promise((resolve) => void sureTimeout(resolve, ms)),
  async isPending(user, cloid) {
    await hydratePendingIntents(user);
    return listPendingIntents().some((intent) => intent.cloid === cloid);
  },
  async isPlaced(user, cloid) {
    const { result } = await reconcileUntilKnown({ user, cloid, triggerPrimary: false });
    return result !== null && !(result.status === 'error' && /rejected/i.test(result.venueStatus!));
  },
  rests: async ({ user, symbol, seen }) =>
    (await userAccount.fetchVenueOpenOrder(user, seen.oid, dexOf(symbol))) !== null,
  readLeft: ({ user, seen }) => readSizeLeft({ user, ...seen }),
};

/** A cancel whose answer was lost has no end at the venue, but comes no later than this. */
const CANCELLED_AFTER_MS = 60_000;
const LOOK_EVERY_MS = 15_000;

/**
 * For what earlier runs of the app have left open: looks until the venue has told whether another
 * order has taken the place of each. If none has, its user is told. Never fails.
 */
export async function watchReplacedOrders(user: string, road = replacedOrderRoad): Promise<void> {
  const isSameUser = sessionWatch();
  const orders = await readReplacedOrders(user).catch(() => []);
  await Promise.all(orders.map((order) => watch(order, road, isSameUser)));
}

async function watch(order: ReplacedOrder, road: ReplacedOrderRoad, isSameUser: () => boolean) {
  while (isSameUser() && (await isStillReplaced(order).catch(() => true))) {
    const news = await lookAt(order, road).catch(() => null);
    if (!isSameUser()) return;
    if (news) {
      if (news.length > 0) await warn(order, news);
      if (isSameUser()) await forgetReplacedOrder(order);
      return;
    }
    await road.wait(LOOK_EVERY_MS);
  }
}

/** What its user has to read; null while that is open. */
async function lookAt(order: ReplacedOrder, road: ReplacedOrderRoad): Promise<string[] | null> {
  const { user, symbol, seen, newCloid, at } = order;
  if (newCloid && (await road.isPending(user, newCloid))) return null;
  const isReplaced = !!newCloid && (await road.isPlaced(user, newCloid));
  if (isReplaced && seen.stops.length === 0) return [];
  if (!isReplaced && (await road.rests(order))) {
    const age = road.now() - at;
    // A time that lies ahead is from before the phone's clock was set back.
    return age < 0 || age >= CANCELLED_AFTER_MS ? [] : null;
  }
  const left = dec(await road.readLeft(order));
  const filled = dSub(dec(seen.origSz), left);
  const { base: coin } = splitSymbol(symbol);
  const news: string[] = [];
  if (!isReplaced && dSign(left) > 0) {
    const px = dStr(dec(seen.limitPx));
    news.push(t('qel:terminal.editNeverReplaced', { size: dStr(left), coin, px }));
  }
  if (seen.stops.length > 0 && dSign(left) > 0 && dSign(filled) > 0) {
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
