import { formatHlPrice, formatHlSize } from '@/signing/actions/venueNumber';
import { worstPrice } from '@/signing/actions/worstPrice';

export interface PositionPart {
  /** The position's. */
  side: 'long' | 'short';
  size: number;
  /** What the user saw, or the mark. */
  price: number;
}

/** The order against a position, in the venue's texts: it takes what the book has at once. */
export function closingTerms({ side, size, price }: PositionPart, szDecimals: number) {
  const isBuy = side === 'short';
  return {
    isBuy,
    price: formatHlPrice(worstPrice(price, isBuy), szDecimals),
    size: formatHlSize(size, szDecimals),
  };
}
