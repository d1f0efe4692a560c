import type { PositionShareSnapshot } from '@/positions/share/shareSnapshot';
import { spotPairName, type SpotMarket } from '../pairs/spotMarkets';
import { spotHoldingPnlPct, type SpotHolding } from './spotHoldings';

/** What a card to share tells of a holding; null for one whose result is not known. */
export function spotHoldingShareSnapshot(
  holding: SpotHolding,
  market: SpotMarket | undefined,
  takenAtMs: number,
): PositionShareSnapshot | null {
  const { total, unrealized, costPrice, markPx } = holding;
  const roi = spotHoldingPnlPct(holding);
  if (!market || roi === null || unrealized === null || costPrice === null || markPx === null) {
    return null;
  }
  const { displayName, szDecimals } = market;
  return {
    symbol: displayName,
    side: 'long',
    leverage: 1,
    pnl: unrealized,
    roi,
    entryPx: costPrice,
    lastPx: markPx,
    szDecimals,
    takenAtMs,
    spot: { pair: spotPairName(market), base: displayName, total },
  };
}
