import { ownRestingEntryAckAt } from '@/core/overlay/restingEntryAcks';
import { errors } from '@/i18n/en/qel/errors';
import { dexOf, hlCoin } from '@/lib/venueCoin';
import { clock } from '@/platform/clock';
import { isReducing, perpParamsOf } from '@/signing/actions/orderParams';
import { collectRestingEntryCoins, freshRestingEntries } from '@/venue/orders/restingEntries';
import { fetchFrontendOpenOrders } from '@/venue/userAccount';
import { ORDER_TICKET_SURFACE } from '../intents/intentSurface';
import {
  getPendingIntent,
  hasCorruptIntentRecord,
  hydratePendingIntents,
} from '../intents/pendingIntents';
import { assertSignedIn, type OrderOwner } from '../session/orderOwner';

/*
 * Before the leverage or the margin of a market changes: no order may open a position there under
 * a setting that its user has not seen. A read that fails refuses too.
 */

/** Refuses while an opening order of the ticket is open on this market. */
export async function assertNoUnresolvedOpeningIntentFor(
  owner: OrderOwner,
  symbol: string,
): Promise<void> {
  await hydratePendingIntents(owner.wallet).catch((cause: unknown) => {
    throw new Error(errors.marketOrdersUnread, { cause });
  });
  assertSignedIn(owner);
  const pending = getPendingIntent(ORDER_TICKET_SURFACE);
  const isInTheWay = () => {
    if (!pending || isReducing(pending.params)) return false;
    const opened = perpParamsOf(pending.params)?.symbol;
    return opened === undefined || opened === symbol;
  };
  if (hasCorruptIntentRecord(ORDER_TICKET_SURFACE) || isInTheWay()) {
    throw new Error(errors.settingWaitsForOrder);
  }
}

/** Refuses while an opening order rests on this market at the venue. */
export async function assertNoVenueRestingEntryOrdersFor(
  wallet: string,
  symbol: string,
): Promise<void> {
  const coin = hlCoin(symbol);
  const lane = dexOf(symbol) ?? '';
  // An order that came to rest since a list was read is not in it.
  const isNewerThan = (at: number) => (ownRestingEntryAckAt(wallet, coin) ?? -Infinity) >= at;
  const known = freshRestingEntries(wallet, lane);
  const isKnownFree =
    known && !known.unattributedEntry && !known.entryCoins.has(coin) && !isNewerThan(known.at);
  if (isKnownFree) return;

  // Whoever was told to cancel an order has perhaps done so a moment ago.
  const at = clock.now();
  const rows = await fetchFrontendOpenOrders(wallet, lane).catch((cause: unknown) => {
    throw new Error(errors.restingOrdersUnread, { cause });
  });
  if (collectRestingEntryCoins(rows).has(coin) || isNewerThan(at)) {
    throw new Error(errors.restingOrderInTheWay);
  }
}
