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
  const { at, coins, unattributed } = await restingEntriesOf(wallet, dexOf(symbol) ?? '');
  // An order that came to rest since then is not in the evidence.
  const ownOrderAt = ownRestingEntryAckAt(wallet, coin) ?? -Infinity;
  if (unattributed || coins.has(coin) || ownOrderAt >= at) {
    throw new Error(RESTING_ENTRY_PRESENT_MSG);
  }
}

async function restingEntriesOf(wallet: string, lane: string) {
  const snapshot = freshRestingEntries(wallet, lane);
  if (snapshot) {
    const { at, entryCoins: coins, unattributedEntry: unattributed } = snapshot;
    return { at, coins, unattributed };
  }
  const at = clock.now();
  const rows = await fetchFrontendOpenOrders(wallet, lane).catch((cause: unknown) => {
    throw new Error(RESTING_ENTRY_READ_FAILED_MSG, { cause });
  });
  return { at, coins: collectRestingEntryCoins(rows), unattributed: false };
}
