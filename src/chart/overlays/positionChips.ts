import { groupedDecimal } from '@/lib/groupedDecimal';
import { MINUS } from '@/lib/numberFormat';
import { fmtPrice } from '@/lib/priceFormat';
import { livePnl } from '@/portfolio/livePnl';
import type { VenuePositionMeta } from '@/venue/account/positions';
import type { Tone } from './chartOverlays';
import { fmtSizeText } from './openOrderLines';

export interface PositionChip {
  pnlText: string;
  sizeText: string;
  tone: Tone;
}

/** Less than that reads as nothing, and nothing is no loss. */
const LEAST_LOSS = 0.005;

export const pnlTone = (pnl: number): Tone => (pnl > -LEAST_LOSS ? 'up' : 'down');

/** @param pnl the live profit, which is newer than the position's own */
export function positionChip(
  position: VenuePositionMeta | null,
  szDecimals: number | undefined,
  { pnl, pnlLabel }: { pnl?: number | null; pnlLabel: string },
): PositionChip | null {
  if (!position?.szi || position.unrealizedPnl === undefined) return null;
  const shown = pnl ?? position.unrealizedPnl;
  return {
    pnlText: `${pnlLabel} ${fmtSignedPnl(shown)}`,
    sizeText: fmtSizeText(position.szi, szDecimals),
    tone: pnlTone(shown),
  };
}

export const fmtSignedPnl = (pnl: number): string =>
  `${pnlTone(pnl) === 'down' ? MINUS : '+'}${groupedDecimal(Math.abs(pnl), 2)}`;

/** The position's profit at this mark; null where the venue has told none. */
export function venueLivePnl(
  position: VenuePositionMeta | null,
  mark: number | undefined,
): number | null {
  if (position?.unrealizedPnl === undefined) return null;
  const { unrealizedPnl: pnl, szi, positionValue } = position;
  const size = Math.abs(szi);
  const side = szi < 0 ? 'short' : 'long';
  return livePnl({ pnl, mark: positionValue / size, size, side }, mark);
}

/** The price at which the position would be liquidated, with its text. */
export function liquidationChip(
  position: VenuePositionMeta | null,
  decimals: number,
  label: string,
): { price: number; text: string } | null {
  const price = position?.liquidationPx;
  return price ? { price, text: `${label} ${fmtPrice(price, decimals)}` } : null;
}
