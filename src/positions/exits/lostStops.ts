import { sessionWatch } from '@/core/intentSession';
import type { Translate } from '@/i18n/keys';
import { splitSymbol } from '@/lib/priceFormat';
import { tell } from '@/platform/dialogs';
import type { VenueOpenOrders } from '@/venue/orders/venueOpenOrders';

/**
 * Take profit and stop loss wait for their order to fill as a whole, and go with it when it is
 * cancelled: what has filled stays without them. To be called before a cancel; answers what tells the
 * user of it, once the venue has cancelled these orders.
 */
export function watchLostStops(
  { triggers, basicFilledSz }: Pick<VenueOpenOrders, 'triggers' | 'basicFilledSz'>,
  t: Translate,
): (cancelled: readonly number[]) => void {
  const isSameUser = sessionWatch();
  const parents = new Map(triggers.map(({ pendingParentOid: oid, coin }) => [oid, coin]));
  return (cancelled) => {
    const lines = cancelled.flatMap((oid) => {
      const coin = parents.get(oid);
      const size = basicFilledSz.get(oid) ?? 0;
      if (!coin || size === 0) return [];
      const { base } = splitSymbol(coin);
      return t('qel:terminal.editFilledUnprotected', { size: String(size), coin: base });
    });
    if (lines.length === 0 || !isSameUser()) return;
    const title = t('qel:tpsl.title');
    void tell({ title, message: lines.join('\n\n'), button: t('qel:orderForm.ok') });
  };
}
