import type { PositionPreview } from '@/positions/previews/positionPreview';
import type { LeaderEvent } from '../../opening/useLeaderTrade';
import type { FigurePoint } from '../builtIn/traderFigures';
import type { CopyData } from '../copies/copyData';
import type { Earnings } from '../copies/earnings';

/** A trader as their profile draws them. What is not known is absent: a copier would rely on a 0. */
export interface TraderVM {
  /** Absent for the signed-in user. */
  wallet?: string;
  handle: string;
  verified: boolean;
  /** The X account that is on record for their wallet. */
  xHandle?: string;
  copiers?: number;
  /** What their copiers have set aside for them, in USD. */
  aucUsd?: number;
  followers?: number;
  /** Null while it is still to be read. */
  following?: number | null;
  /** In USD. */
  equity?: number;
  /** Of the shown period, as the next one. */
  pnl30dUsd?: number;
  pnl30dPct?: number;
  /** Not negative. */
  drawdownPct?: number;
  pnl90dPct?: number;
  winRatePct?: number;
  /** Trades a day. */
  tradeFreq?: number;
  perMarket?: readonly { market: string; returnPct: number }[];
  /** A part of the track record is older than what was verified. */
  seeded?: boolean;
  verifiedSince?: string;
  curve: readonly FigurePoint[];
  positions: readonly PositionPreview[];
  activity: readonly LeaderEvent[];
  /** The figures are samples. */
  simulated: boolean;
  /** False asks the signed-in user for a deposit. */
  funded: boolean;
  points?: { total: number };
  earnings?: Earnings;
  copies?: CopyData;
}
