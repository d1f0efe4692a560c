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

/** The backend's row with the venue's figures, where the venue has any. */
export function venueReconciledPosition(
  row: ServerPositionRow,
  meta: VenuePositionMeta | undefined,
): ServerPositionRow {
  if (!meta) return row;
  const { szi, entryPx, leverage, marginUsed, unrealizedPnl, positionValue, liquidationPx } = meta;
  const mark = markOf(meta);
  return {
    ...row,
    ...(Number.isFinite(szi) && { size: String(Math.abs(szi)), side: sideOf(szi) }),
    ...(entryPx !== undefined && { entryPrice: String(entryPx) }),
    ...(leverage > 0 && { leverage: String(leverage) }),
    ...(marginUsed > 0 && { collateral: String(marginUsed) }),
    ...(unrealizedPnl !== undefined && { unrealizedPnl: String(unrealizedPnl) }),
    ...(positionValue > 0 && { notional: String(positionValue) }),
    ...(mark > 0 && { markPrice: String(mark) }),
    // Null is an answer: no price would liquidate it, whatever the backend had worked out.
    ...(liquidationPx !== undefined && { liquidationPrice: figure(liquidationPx) }),
  };
}

const sideOf = (szi: number): ServerPositionRow['side'] => (szi < 0 ? 'short' : 'long');

/** In these rows the empty text stands for a figure that is not known. */
const figure = (value: number | null | undefined): string =>
  value && value > 0 ? String(value) : '';
