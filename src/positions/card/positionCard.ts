import type { ServerPositionRow } from '@contract/backend';
import type { Leverage } from '@contract/venue';
import { hlCoin } from '@/lib/venueCoin';
import { markOf, type PolledPnl } from '@/portfolio/livePnl';
import { marginPutIn } from '@/portfolio/positionFigures';
import type { VenuePositionMeta } from '@/venue/account/positions';

/** The figures of a position, each from who knows it best. */
export interface PositionCardFigures extends PolledPnl {
  coin: string;
  /** Null where nobody has said. */
  isIsolated: boolean | null;
  leverage: number;
  /** In USDC. */
  notional: number;
  margin: number;
  /** What the return is counted on; null when it cannot be told. */
  marginPutIn: number | null;
  entry: number;
  /** 0: none, or not known. */
  liquidation: number;
}

/** @param setting leverage and margin mode of the market on screen, for a position of that market */
export function positionCardFigures(
  row: ServerPositionRow,
  venue: VenuePositionMeta | undefined,
  setting?: Leverage,
): PositionCardFigures {
  const collateral = Number(row.collateral);
  const coin = hlCoin(row.symbol);
  if (!venue) {
    return {
      coin,
      side: row.side,
      size: Number(row.size),
      pnl: Number(row.unrealizedPnl),
      mark: Number(row.markPrice),
      isIsolated: setting ? setting.type === 'isolated' : null,
      leverage: Number(row.leverage) || 1,
      notional: Number(row.notional),
      margin: collateral,
      marginPutIn: collateral,
      entry: Number(row.entryPrice),
      liquidation: Number(row.liquidationPrice),
    };
  }
  const { szi, unrealizedPnl, leverage, positionValue, marginUsed, entryPx, isolated } = venue;
  return {
    coin,
    side: szi < 0 ? 'short' : 'long',
    size: Math.abs(szi),
    pnl: unrealizedPnl ?? Number(row.unrealizedPnl),
    mark: markOf(venue) || Number(row.markPrice),
    isIsolated: isolated,
    leverage: Math.round(leverage) || Number(row.leverage) || 1,
    notional: positionValue || Number(row.notional),
    margin: marginUsed || collateral,
    marginPutIn: marginUsed > 0 ? marginPutIn(isolated, venue) : collateral,
    entry: entryPx ?? Number(row.entryPrice),
    // Null is an answer too: no price would liquidate it.
    liquidation:
      venue.liquidationPx === undefined ? Number(row.liquidationPrice) : (venue.liquidationPx ?? 0),
  };
}
