import { dexOf } from '@/lib/venueCoin';
import type { UnifiedMarginState } from '@/venue/account/balances/unifiedMargin';
import type { VenuePositionMeta } from '@/venue/account/positions';

/** A figure of a position, and who says so. */
export interface Figure {
  value: number;
  source: 'venue' | 'estimate';
}

/** How far the venue's positions have been read. */
export type PositionsReadState = 'loading' | 'error' | 'ready';

/** What the position is worth, in USDC. `size` has no sign. */
export function positionNotional(
  venue: VenuePositionMeta | undefined,
  size: number,
  markPx: number,
  entryPx: number,
): Figure | null {
  if (venue && venue.positionValue > 0) return { value: venue.positionValue, source: 'venue' };
  if (!(size > 0)) return null;
  if (markPx > 0) return { value: size * markPx, source: 'venue' };
  return entryPx > 0 ? { value: size * entryPx, source: 'estimate' } : null;
}

export function positionMargin(
  venue: VenuePositionMeta | undefined,
  read: PositionsReadState,
  notional: Figure | null,
  leverage: number,
): Figure | null {
  if (venue && venue.marginUsed > 0) return { value: venue.marginUsed, source: 'venue' };
  if (read === 'loading' || !notional || !(leverage > 0)) return null;
  return { value: notional.value / leverage, source: 'estimate' };
}

/** In percent of what was put in. */
export function positionRoi(
  pnl: number,
  margin: Figure | null,
  venue: VenuePositionMeta | undefined,
): Figure | null {
  if (!margin) return null;
  const putIn =
    margin.source === 'venue' && venue?.isolated
      ? marginPutIn(true, venue)
      : marginPutIn(false, { marginUsed: margin.value });
  const value = roiPct(pnl, putIn);
  return value === null ? null : { value, source: margin.source };
}

/** In percent: at 100 the position is liquidated. */
export function isolatedMarginRatio(
  notional: Figure | null,
  margin: Figure | null,
  maxLeverage: number | undefined,
  venue?: LiquidatedAt,
): Figure | null {
  if (!notional || !margin || !(margin.value > 0) || !maxLeverage || !(maxLeverage > 0))
    return null;
  const usual = notional.value / (2 * maxLeverage);
  const more = venue ? marginOfSize(venue, notional.value, margin.value, maxLeverage) : 0;
  return {
    value: ((usual + more) / margin.value) * 100,
    source: [notional, margin].some(({ source }) => source === 'estimate') ? 'estimate' : 'venue',
  };
}

type LiquidatedAt = Pick<VenuePositionMeta, 'szi' | 'liquidationPx'>;

/**
 * Of a large position the venue wants more to be left than half of what the highest leverage asks for. It
 * is what the position still has beyond that half at the price of its liquidation.
 */
function marginOfSize(
  { szi, liquidationPx }: LiquidatedAt,
  notional: number,
  margin: number,
  maxLeverage: number,
): number {
  if (!liquidationPx) return 0;
  const left = margin + szi * liquidationPx - Math.sign(szi) * notional;
  return Math.max(0, left - (Math.abs(szi) * liquidationPx) / (2 * maxLeverage));
}

/** The same of all cross positions on the dex of a market. */
export function crossMarginRatioPct(
  { ready, main, byDex }: Pick<UnifiedMarginState, 'ready' | 'main' | 'byDex'>,
  symbol: string,
): number | null {
  const dex = dexOf(symbol);
  const account = dex ? byDex[dex] : main;
  const atStake = account?.crossAccountValue ?? 0;
  return ready && account && atStake > 0 ? (account.maintenanceMargin / atStake) * 100 : null;
}

/**
 * What the user has put into a position, in USDC. The venue counts the profit of an isolated one
 * into its margin. Null when it cannot be told.
 */
export function marginPutIn(
  isolated: boolean,
  { marginUsed, unrealizedPnl }: Partial<Pick<VenuePositionMeta, 'marginUsed' | 'unrealizedPnl'>>,
): number | null {
  const margin = (marginUsed ?? NaN) - (isolated ? (unrealizedPnl ?? NaN) : 0);
  return Number.isFinite(margin) && margin > 0 ? margin : null;
}

export function roiPct(pnl: number, margin: number | null): number | null {
  if (margin === null || !Number.isFinite(margin) || margin <= 0 || !Number.isFinite(pnl)) {
    return null;
  }
  return (pnl / margin) * 100;
}
