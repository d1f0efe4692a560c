import { sessionWatch } from '@/core/intentSession';
import {
  forgetReplacedStop,
  persistStopsAtRisk,
  type ReplacedStop,
} from '@/execution/missingStops/replacedStops';
import { tellOfLostStops } from '@/execution/missingStops/tellOfLostStops';
import { readOrderEnd } from '@/execution/outcome/orderEnd';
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

/**
 * Take profit and stop loss wait for their order to fill as a whole, and go with it when it is
 * cancelled: what has filled stays without them. Has to end before a cancel; answers what tells the
 * user of it afterwards. The next start does if the app ends before they have read it, or nobody can say
 * what became of the order.
 * @param oids of the orders that are to go; all, unless told otherwise
 */
export async function watchLostStops(
  { triggers, basicFilledSz }: Pick<VenueOpenOrders, 'triggers' | 'basicFilledSz'>,
  user: string | undefined,
  t: Translate,
  oids: readonly number[] = [...basicFilledSz.keys()],
): Promise<TellLostStops> {
  const isSameUser = sessionWatch();
  const filled = oids.flatMap((oid) => {
    const size = basicFilledSz.get(oid) ?? 0;
    const stops = triggers.filter(({ pendingParentOid }) => pendingParentOid === oid);
    const records = stops.flatMap((stop) => recordOf(stop, user));
    return size > 0 && stops[0] ? [{ oid, size, coin: stops[0].coin, records }] : [];
  });
  // An order has to go also where the device cannot write.
  const noted = await persistStopsAtRisk(filled.flatMap(({ records }) => records)).catch(() => []);

  return async (cancelled, isUnsure) => {
    const isGone = await Promise.all(
      filled.map(({ oid }) => cancelled.includes(oid) || (isUnsure && wasCancelled(oid, user))),
    );
    const kept = filled.filter((_, place) => isGone[place] === false);
    const settled = noted.filter((stop) => kept.some(({ records }) => records.includes(stop)));
    await Promise.all(settled.map(forgetReplacedStop));
    const lost = filled.filter((_, place) => isGone[place]);
    if (lost.length === 0 || !isSameUser()) return;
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
  };
}

/** Null while the venue does not say how it has ended: a cancel may come late. */
const wasCancelled = (oid: number, user = ''): Promise<boolean | null> =>
  readOrderEnd({ user, oid, cloid: null }).then(
    ({ status }) => status !== 'filled',
    () => null,
  );

function recordOf(stop: TriggerOrderRow, user: string | undefined): ReplacedStop[] {
  const kind = bracketKindOf({ ...stop, pendingParentOid: undefined });
  if (!user || (kind !== 'tp' && kind !== 'sl')) return [];
  const { coin: symbol, isBuy, triggerPx } = stop;
  return [{ user, symbol, side: isBuy ? 'short' : 'long', kind, triggerPx, at: clock.now() }];
}
