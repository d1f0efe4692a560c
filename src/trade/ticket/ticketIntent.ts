import { buildOrderFormIntent } from './buildOrderFormIntent';
import type { OneTapIntent, OrderSide } from './intent';
import { bboCrosses } from './price/bboPrice';
import { readTicket, type TicketMarket } from './readTicket';
import type { TicketState } from './ticketState';

/**
 * The one order of a tap, read from the market as it is at the tap. Null while the side is blocked,
 * and for the types that are more than one order.
 */
export function ticketIntent(
  ticket: TicketState,
  market: TicketMarket,
  side: OrderSide,
): OneTapIntent | null {
  const { sides, amount, pct } = readTicket(ticket, market);
  const { type, exec: condExec, stop: stopPx, condLimit: condLimitPx, bboOption } = ticket;
  if (sides[side].isBlocked || type === 'TWAP' || type === 'Scaled') return null;
  const bboPrice = market.bboPrices?.[side];
  const intent = buildOrderFormIntent({
    ...ticket,
    ...market,
    type,
    price: bboPrice ? String(bboPrice) : ticket.price,
    amount,
    pct,
    tpslOn: ticket.tpslOn && type !== 'Conditional',
    stopPx,
    condExec,
    condLimitPx,
  });
  // With the option left as it was, the host asks before the order crosses the book.
  const takesNow = bboPrice && ticket.isBboPicked && bboCrosses(bboOption);
  return takesNow && intent.type === 'Limit' ? { ...intent, ioc: true } : intent;
}
