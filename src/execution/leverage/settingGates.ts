import { ownRestingEntryAckAt } from '@/core/overlay/restingEntryAcks';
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

const OPENING_INTENT_PENDING_MSG =
  'An order for this market is still being verified with the venue — this change was not submitted; re-check the pending order, then try again. Closing or reducing a position is never blocked.';
const RESTING_ENTRY_READ_FAILED_MSG =
  "Couldn't verify this market's resting orders with the venue just now — nothing was changed. Please try again in a moment.";
const RESTING_ENTRY_PRESENT_MSG =
  'A resting order on this market could fill under the changed settings — cancel it first or wait for it to resolve. Nothing was changed. Closing or reducing a position is never blocked.';

/** Refuses while an opening order of the ticket is open on this market. */
export async function assertNoUnresolvedOpeningIntentFor(
  owner: OrderOwner,
  symbol: string,
): Promise<void> {
  await hydratePendingIntents(owner.wallet).catch((cause: unknown) => {
    throw new Error(
      "Couldn't verify there is no unfinished order for this market — nothing was changed. Please try again.",
      { cause },
    );
  });
  assertSignedIn(owner);
  const pending = getPendingIntent(ORDER_TICKET_SURFACE);
  const isInTheWay = () => {
    if (!pending || isReducing(pending.params)) return false;
    const opened = perpParamsOf(pending.params)?.symbol;
    return opened === undefined || opened === symbol;
  };
  if (hasCorruptIntentRecord(ORDER_TICKET_SURFACE) || isInTheWay()) {
    throw new Error(OPENING_INTENT_PENDING_MSG);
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
    throw new Error(RESTING_ENTRY_READ_FAILED_MSG, { cause });
  });
  if (collectRestingEntryCoins(rows).has(coin) || isNewerThan(at)) {
    throw new Error(RESTING_ENTRY_PRESENT_MSG);
  }
}
