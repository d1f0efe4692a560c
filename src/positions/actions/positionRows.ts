import type { ServerPositionRow } from '@contract/backend';
import { markOf } from '@/portfolio/livePnl';
import type { VenuePositionMeta } from '@/venue/account/positions';

/** Begins the id of a row that was made from what the venue says: the backend does not list it. */
export const VENUE_ROW_ID_PREFIX = 'venue:';

export const isVenueRowId = (id: string): boolean => id.startsWith(VENUE_ROW_ID_PREFIX);

/** The row of a position that a fill has opened a moment ago. */
export const isOptimisticPositionId = (id: string): boolean => id.startsWith('optimistic-');

/** An open position in the backend's shape. Null for a flat one. */
export function positionRowFromVenueMeta(
  meta: VenuePositionMeta,
  symbol: string,
): ServerPositionRow | null {
  const { szi, unrealizedPnl } = meta;
  if (!szi) return null;
  return {
    id: VENUE_ROW_ID_PREFIX + meta.coin,
    symbol,
    side: sideOf(szi),
    status: 'open',
    isPaper: false,
    size: String(Math.abs(szi)),
    entryPrice: figure(meta.entryPx),
    markPrice: figure(markOf(meta)),
    liquidationPrice: figure(meta.liquidationPx),
    notional: figure(meta.positionValue),
    collateral: figure(meta.marginUsed),
    leverage: figure(meta.leverage),
    unrealizedPnl: String(unrealizedPnl ?? 0),
    realizedPnl: '0',
    stopLoss: null,
    takeProfit: null,
  };
}

const sideOf = (szi: number): ServerPositionRow['side'] => (szi < 0 ? 'short' : 'long');

/** In these rows the empty text stands for a figure that is not known. */
const figure = (value: number | null | undefined): string =>
  value && value > 0 ? String(value) : '';
