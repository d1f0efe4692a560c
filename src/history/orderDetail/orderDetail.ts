import { isVenueSpotCoin } from '@/lib/venueCoin';
import { orderFigures } from '@/portfolio/fills/fillFigures';
import type { UserFill } from '@/venue/history/fills';
import type { OrderRow } from '../orders/orderRows';

/** What all fills of an order have cost and brought. */
export interface OrderSums {
  venueFee: number;
  builderFee: number;
  closedPnl: number;
  feeToken: string;
}

/** NaN, which no order has, for whatever is no number of one. */
export const oidFromParam = (param: string | string[] | undefined): number =>
  typeof param === 'string' && /^\d+$/.test(param) ? Number(param) : NaN;

/** Null when some of its fills are missing: the venue lists more orders than fills. */
export function orderSums(order: OrderRow, fills: readonly UserFill[]): OrderSums | null {
  const { filledSz, fees, closingPnl, feeToken } = orderFigures(fills);
  const isAnyMissing = fills.length === 0 ? hasFilled(order) : Number(filledSz) < order.filledSz;
  if (isAnyMissing) return null;
  return {
    venueFee: Number(fees.venue),
    builderFee: Number(fees.builder),
    closedPnl: Number(closingPnl),
    feeToken,
  };
}

export const hasFilled = ({ status, filledSz }: OrderRow): boolean =>
  status === 'filled' || filledSz > 0;

export const filledPct = ({ filledSz, origSz }: OrderRow): number =>
  origSz > 0 ? Math.round((filledSz / origSz) * 100) : 0;

export const isSpotOrder = ({ coin }: OrderRow): boolean => isVenueSpotCoin(coin);
