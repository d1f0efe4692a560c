import { withoutTrailingZeros } from '@/lib/decimalText';
import { formatHlSize } from '@/signing/actions/venueNumber';

/** Below this price the venue takes a sixth decimal. */
const CHEAP = 0.1;

/** A figure without needless zeros, as a box may hold it. */
export function trimNum(value: number, decimals = 5): string {
  if (!Number.isFinite(value)) return '--';
  const trimmed = withoutTrailingZeros(value.toFixed(decimals));
  return trimmed === '-0' ? '0' : trimmed;
}

export const trimPrice = (price: number): string => trimNum(price, price < CHEAP ? 6 : 5);

/** In coins, in the steps in which the market trades: that is what an order is worth. */
export const tradedSize = (size: number, szDecimals: number | undefined): number =>
  szDecimals === undefined ? size : Number(formatHlSize(size, szDecimals));
