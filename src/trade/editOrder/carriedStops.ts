import { bracketKindOf } from '@/execution/stops/bracketTriggers';
import { UserError } from '@/i18n/userError';
import type { VenueOpenOrder } from '@/venue/orders/orderReads';
import type { LimitIntent } from '../ticket/intent';

export type CarriedStops = Pick<LimitIntent, 'tpPx' | 'slPx'>;

/**
 * The stops that wait for an order, as a new one can have them: one take profit and one stop loss,
 * each at the market. Others are refused: the user would lose them without a word.
 */
export function carriedStops({ stops }: Pick<VenueOpenOrder, 'stops'>): CarriedStops {
  const carried: CarriedStops = {};
  for (const stop of stops) {
    const kind = bracketKindOf(stop);
    const box = kind === 'tp' ? 'tpPx' : kind === 'sl' ? 'slPx' : null;
    if (!box || carried[box] !== undefined || stop.execution === 'limit') throw notCarried();
    carried[box] = Number(stop.triggerPx);
  }
  return carried;
}

const notCarried = () =>
  new UserError(
    'terminal.editStopsNotCarried',
    "This order's take profit or stop loss can't be given to a new one. Cancel it and place it again.",
  );
