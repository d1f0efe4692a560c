import { formatHlPrice, formatHlSize } from '@/signing/actions/venueNumber';

export interface PositionPart {
  /** The position's. */
  side: 'long' | 'short';
  size: number;
  /** What the user saw, or the mark. */
  price: number;
}

/** How far a close may fill from the price that it was asked for at. */
const SLIPPAGE = 0.05;

/** The order against a position, in the venue's texts: it takes what the book has at once. */
export function closingTerms({ side, size, price }: PositionPart, szDecimals: number) {
  const isBuy = side === 'short';
  const worst = price * (isBuy ? 1 + SLIPPAGE : 1 - SLIPPAGE);
  return {
    isBuy,
    price: formatHlPrice(worst, szDecimals),
    size: formatHlSize(size, szDecimals),
  };
}
