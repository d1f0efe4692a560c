import { sessionWatch } from '@/core/intentSession';
import type { ReplacedStop } from '@/execution/missingStops/replacedStops';
import { tellOfLostStops } from '@/execution/missingStops/tellOfLostStops';
import { bracketKindOf } from '@/execution/stops/bracketTriggers';
import type { Translate } from '@/i18n/keys';
import { splitSymbol } from '@/lib/priceFormat';
import { clock } from '@/platform/clock';
import type { TriggerOrderRow } from '@/venue/orders/openOrderRows';
import type { VenueOpenOrders } from '@/venue/orders/venueOpenOrders';

/**
 * Take profit and stop loss wait for their order to fill as a whole, and go with it when it is
 * cancelled: what has filled stays without them. To be called before a cancel; answers what tells the
 * user of it, once the venue has cancelled these orders. The next start does if the app ends before
 * they have read it.
 */
export function watchLostStops(
  { triggers, basicFilledSz }: Pick<VenueOpenOrders, 'triggers' | 'basicFilledSz'>,
  user: string | undefined,
  t: Translate,
): (cancelled: readonly number[]) => Promise<void> {
  const isSameUser = sessionWatch();
  return async (cancelled) => {
    const lost = cancelled.flatMap((oid) => {
      const size = basicFilledSz.get(oid) ?? 0;
      const stops = triggers.filter(({ pendingParentOid }) => pendingParentOid === oid);
      return size > 0 && stops[0] ? [{ size, coin: stops[0].coin, stops }] : [];
    });
    if (lost.length === 0 || !isSameUser()) return;
    const records = lost.flatMap(({ stops }) => stops.flatMap((stop) => recordOf(stop, user)));
    const lines = lost.map(({ size, coin }) =>
      t('qel:terminal.editFilledUnprotected', {
        size: String(size),
        coin: splitSymbol(coin).base,
      }),
    );
    const title = t('qel:tpsl.title');
    const message = lines.join('\n\n');
    await tellOfLostStops(records, { title, message, button: t('qel:orderForm.ok') });
  };
}

function recordOf(stop: TriggerOrderRow, user: string | undefined): ReplacedStop[] {
  const kind = bracketKindOf({ ...stop, pendingParentOid: undefined });
  if (!user || (kind !== 'tp' && kind !== 'sl')) return [];
  const { coin: symbol, isBuy, triggerPx } = stop;
  return [{ user, symbol, side: isBuy ? 'short' : 'long', kind, triggerPx, at: clock.now() }];
}
