import { sessionWatch } from '@/core/intentSession';
import { executionFeatures } from '@/execution/executionFeatures';
import {
  forgetMissingStop,
  persistStopsAtRisk,
  type MissingStop,
} from '@/execution/missingStops/missingStops';
import { tellOfLostStops } from '@/execution/missingStops/tellOfLostStops';
import { readOrderEnd, type EndedOrder } from '@/execution/outcome/orderEnd';
import { reconcileOrderByCloid } from '@/execution/outcome/reconcileOrderByCloid';
import { bracketKindOf } from '@/execution/stops/bracketTriggers';
import type { Translate } from '@/i18n/keys';
import { splitSymbol } from '@/lib/priceFormat';
import { clock } from '@/platform/clock';
import type { TriggerOrderRow } from '@/venue/orders/openOrderRows';
import type { VenueOpenOrders } from '@/venue/orders/venueOpenOrders';

/**
 * @param cancelled orders that the venue has cancelled
 * @param isUnsure of the others nobody knows: its answer was lost, or they had ended before
 */
type TellLostStops = (cancelled: readonly number[], isUnsure: boolean) => Promise<void>;

/** What has to be known of open orders to cancel some of them. */
export type ListedOrders = Pick<VenueOpenOrders, 'triggers' | 'basicFilledSz' | 'basicRows'>;

/**
 * Take profit and stop loss wait for their order to fill as a whole, and go with it when it is
 * cancelled: what has filled stays without them. Has to end before a cancel; answers what tells the
 * user of it afterwards. The next start does if the app ends before they have read it.
 * @param oids of the orders that are to go; all, unless told otherwise
 */
export async function watchLostStops(
  { triggers, basicFilledSz, basicRows }: ListedOrders,
  user: string | undefined,
  t: Translate,
  oids: readonly number[] = [...basicFilledSz.keys()],
): Promise<TellLostStops> {
  const isSameUser = sessionWatch();
  const filled = oids.flatMap((oid) => {
    const size = basicFilledSz.get(oid) ?? 0;
    const stops = triggers.filter(({ pendingParentOid }) => pendingParentOid === oid);
    if (!user || size === 0 || !stops[0]) return [];
    const cloid = basicRows.find((row) => row.oid === oid)?.cloid ?? null;
    const records = stops.flatMap((stop) => recordOf(stop, user));
    return [{ order: { user, oid, cloid }, size, coin: stops[0].coin, records }];
  });
  // An order has to go also where the device cannot write.
  const noted = await persistStopsAtRisk(filled.flatMap(({ records }) => records)).catch(() => []);

  return async (cancelled, isUnsure) => {
    const isGone = await Promise.all(
      filled.map(({ order }) => cancelled.includes(order.oid) || (isUnsure && wasCancelled(order))),
    );
    const kept = filled.filter((_, place) => isGone[place] === false);
    const settled = noted.filter((stop) => kept.some(({ records }) => records.includes(stop)));
    await Promise.all(settled.map(forgetMissingStop));
    const lost = filled.filter((_, place) => isGone[place]);
    if (lost.length > 0 && isSameUser()) {
      const lines = lost.map(({ size, coin }) =>
        t('qel:terminal.editFilledUnprotected', {
          size: String(size),
          coin: splitSymbol(coin).base,
        }),
      );
      const title = t('qel:tpsl.title');
      const message = lines.join('\n\n');
      const told = lost.flatMap(({ records }) => records);
      await tellOfLostStops(told, { title, message, button: t('qel:orderForm.ok') });
    }
    // Once those are read, or it would tell of them as well.
    if (user && isGone.includes(null) && isSameUser()) executionFeatures().watchStopsLeftOpen(user);
  };
}

/** Null while nobody can say: its cancel may come late. */
async function wasCancelled(order: EndedOrder): Promise<boolean | null> {
  const { user, cloid } = order;
  try {
    if (!cloid) return (await readOrderEnd(order)).status !== 'filled';
    const { result } = await reconcileOrderByCloid({ user, cloid, triggerPrimary: false });
    return result && result.status !== 'resting' ? result.status === 'error' : null;
  } catch {
    return null;
  }
}

function recordOf(stop: TriggerOrderRow, user: string): MissingStop[] {
  const kind = bracketKindOf({ ...stop, pendingParentOid: undefined });
  if (kind !== 'tp' && kind !== 'sl') return [];
  const { coin: symbol, isBuy, triggerPx, pendingParentOid: parentOid } = stop;
  const side = isBuy ? 'short' : 'long';
  return [{ user, symbol, side, kind, triggerPx, at: clock.now(), parentOid }];
}
