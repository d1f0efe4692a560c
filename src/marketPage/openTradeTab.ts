import { leavePages } from '@/ui/frame/leavePages';

interface TicketStart {
  symbol: string;
  /** For the ticket, as texts. */
  price?: string;
  amount?: string;
}

/** Leaves the pages above the tabs, and shows the market in the trade tab. */
export function openTradeTab({ symbol, price, amount }: TicketStart): void {
  leavePages({
    pathname: '/qfutures',
    params: { symbol, ...(price && { px: price }), ...(amount && { amt: amount }) },
  });
}
