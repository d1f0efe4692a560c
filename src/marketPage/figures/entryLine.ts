import type { Tone } from '@/chart/overlays/chartOverlays';
import type { PositionPreview } from '@/positions/previews/positionPreview';
import type { VenuePositionMeta } from '@/venue/account/positions';

/** Where the user's position was entered, in the colour of what it has brought; null without one. */
export function entryLine(
  position: Pick<VenuePositionMeta, 'entryPx' | 'szi'> | null | undefined,
  preview: Pick<PositionPreview, 'entryPrice' | 'side'> | undefined,
  last: number,
): { price: number; tone: Tone } | null {
  const price = position?.entryPx || preview?.entryPrice;
  if (!price || !(price > 0)) return null;
  const isShort = position ? position.szi < 0 : preview?.side === 'short';
  const hasGained = !(last > 0) || (isShort ? last <= price : last >= price);
  return { price, tone: hasGained ? 'up' : 'down' };
}
