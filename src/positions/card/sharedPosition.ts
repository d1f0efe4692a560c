import { livePnl } from '@/portfolio/livePnl';
import { roiPct } from '@/portfolio/positionFigures';
import { liveMarkOf } from '@/venue/market';
import type { PositionShareSnapshot } from '../share/shareSnapshot';
import type { PositionCardFigures } from './positionCard';

/** An open position as its card shows it now. */
export function sharedPosition(
  symbol: string,
  figures: PositionCardFigures,
  szDecimals: number | undefined,
): PositionShareSnapshot {
  const { coin, side, leverage, entry, mark, marginPutIn } = figures;
  const liveMark = liveMarkOf(coin);
  const pnl = livePnl(figures, liveMark);
  return {
    symbol,
    side,
    leverage,
    pnl,
    roi: roiPct(pnl, marginPutIn) ?? 0,
    entryPx: entry,
    lastPx: liveMark ?? mark,
    szDecimals,
    takenAtMs: Date.now(),
  };
}
