import type { ServerOrderRow, ServerQuote } from '@contract/backend';
import type { SignedOrderOutcome } from '@/execution/order/submitSignedOrder';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import type { OrderSide } from '@/trade/ticket/intent';

/** What became of an order. */
export interface TicketReceipt {
  symbol: string;
  side: OrderSide;
  isResting: boolean;
  orderId: string;
  /** In coins. */
  size: number;
  price: number;
  /** Estimates for what has been filled. */
  fees?: { venue: number; vorlo: number };
  /** An estimate; absent where the order has opened nothing, or all of the account stands behind it. */
  liquidation?: number;
  /** Epoch milliseconds. */
  at: number;
}

interface Filled {
  params: SignedOrderParams;
  /** The position has a margin of its own. */
  isIsolated: boolean;
  outcome: SignedOrderOutcome;
}

/** What the venue has said. Where it has not, what was sent. */
export function signedReceipt(
  { params, outcome, isIsolated }: Filled,
  quote: ServerQuote,
  at: number,
): TicketReceipt {
  const { symbol, side, reduceOnly, tif } = params;
  const { status, venueOrderId, totalSz, avgPx } = outcome;
  const order = { symbol, side, orderId: String(venueOrderId), at };
  if (status === 'resting') {
    return { ...order, isResting: true, size: Number(params.size), price: Number(params.price) };
  }
  // The price of a market order is the worst one that its user would take.
  const sentPx = tif ? params.price : params.reviewedEntryPrice;
  const fill = { size: Number(totalSz || params.size), price: Number(avgPx || sentPx) };
  return {
    ...order,
    ...fill,
    isResting: false,
    ...estimates(fill, quote, isIsolated && !reduceOnly),
  };
}

export function paperReceipt(
  order: Pick<ServerOrderRow, 'filledSize' | 'avgFillPrice'> & { id?: string },
  { symbol, side, quote, at }: { symbol: string; side: OrderSide; quote: ServerQuote; at: number },
): TicketReceipt {
  const fill = {
    size: Number(order.filledSize || quote.size),
    price: Number(order.avgFillPrice || quote.entryPrice),
  };
  const placed = { symbol, side, orderId: order.id ?? '', at, isResting: false };
  return { ...placed, ...fill, ...estimates(fill, quote, true) };
}

/** The quote was for the whole order, at the price of its moment. */
function estimates(
  { size, price }: Pick<TicketReceipt, 'size' | 'price'>,
  { notional, venueFee, vorloFee, liquidationPrice, entryPrice }: ServerQuote,
  hasOwnMargin: boolean,
): Pick<TicketReceipt, 'fees' | 'liquidation'> {
  const share = (size * price) / Number(notional);
  return {
    ...(Number.isFinite(share) && {
      fees: { venue: Number(venueFee) * share, vorlo: Number(vorloFee.netVorloFee) * share },
    }),
    ...(hasOwnMargin && { liquidation: (Number(liquidationPrice) * price) / Number(entryPrice) }),
  };
}
