import { buildOrderFormIntent } from './buildOrderFormIntent';
import type { OneTapIntent, OrderSide } from './intent';
import { bboCrosses } from './price/bboPrice';
import { readTicket, type TicketMarket } from './readTicket';
import type { TicketState } from './ticketState';

/** The order of a tap, read from the market as it is at the tap; null while the side is blocked. */
export function ticketIntent(
  ticket: TicketState<OneTapIntent['type']>,
  market: TicketMarket,
  side: OrderSide,
): OneTapIntent | null {
  const { sides, amount, pct } = readTicket(ticket, market);
  if (sides[side].isBlocked) return null;
  const { type, exec: condExec, stop: stopPx, condLimit: condLimitPx, bboOption } = ticket;
  const bboPrice = market.bboPrices?.[side];
  const intent = buildOrderFormIntent({
    ...ticket,
    ...market,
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
