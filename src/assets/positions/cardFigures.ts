import type { ServerPositionRow } from '@contract/backend';
import {
  crossMarginRatioPct,
  isolatedMarginRatio,
  positionMargin,
  positionNotional,
  type Figure,
  type PositionsReadState,
} from '@/portfolio/positionFigures';
import type { UnifiedMarginState } from '@/venue/account/balances/unifiedMargin';
import type { VenuePositionMeta } from '@/venue/account/positions';

/** What a card shows of a position beside its profit. Null is not known. */
export interface CardFigures {
  isLong: boolean;
  notional: Figure | null;
  margin: Figure | null;
  marginRatio: Figure | null;
  leverage: number;
  entryPx: number;
  liquidationPx: number | null;
}

interface CardSources {
  position: ServerPositionRow;
  venue: VenuePositionMeta | undefined;
  read: PositionsReadState;
  account: UnifiedMarginState;
  /** Of the market. */
  maxLeverage: number | undefined;
}

/** From the venue where it has answered, else from the backend. */
export function cardFigures({
  position,
  venue,
  read,
  account,
  maxLeverage,
}: CardSources): CardFigures {
  const { entryPrice, markPrice } = position;
  const size = Math.abs(venue?.szi ?? Number(position.size));
  const notional = positionNotional(venue, size, Number(markPrice), Number(entryPrice));
  const margin = positionMargin(venue, read, notional, Number(position.leverage));
  // Null is an answer too: no price would liquidate it.
  const liquidationPx =
    venue?.liquidationPx === undefined ? Number(position.liquidationPrice) : venue.liquidationPx;
  return {
    isLong: venue ? venue.szi >= 0 : position.side === 'long',
    notional,
    margin,
    marginRatio: venue?.isolated
      ? isolatedMarginRatio(notional, margin, maxLeverage, venue)
      : crossRatio(account, position.symbol),
    leverage: venue?.leverage || Number(position.leverage),
    entryPx: venue?.entryPx ?? Number(entryPrice),
    liquidationPx: liquidationPx && liquidationPx > 0 ? liquidationPx : null,
  };
}

/** In a unified account the margin of one dex tells nothing of the whole. */
function crossRatio(account: UnifiedMarginState, symbol: string): Figure | null {
  const value = account.balances.model === 'standard' ? crossMarginRatioPct(account, symbol) : null;
  return value === null ? null : { value, source: 'venue' };
}
