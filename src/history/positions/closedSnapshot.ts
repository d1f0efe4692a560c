import { tradeRoi, type TradeEpisode } from '@/portfolio/fills/tradeEpisodes';
import type { PositionShareSnapshot } from '@/positions/share/shareSnapshot';

/** What a closed position has brought, for a card to share. */
export function closedSnapshot(
  position: TradeEpisode,
  leverage: number | null,
  takenAtMs: number,
): PositionShareSnapshot {
  const avgClosePx = Number(position.avgClosePx ?? NaN);
  return {
    symbol: position.coin,
    side: position.side,
    leverage,
    pnl: Number(position.realized),
    roi: tradeRoi(position, leverage),
    entryPx: Number(position.avgEntryPx ?? NaN),
    lastPx: avgClosePx,
    takenAtMs,
    closed: { avgClosePx },
  };
}
