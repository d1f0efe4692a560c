import type { FeedEvent } from '@contract/backend';
import { knownFigure } from '@/lib/knownFigure';
import type { LeaderEvent } from '../../opening/useLeaderTrade';

/** A move as the backend's feed writes it. */
export function leaderEventOf(event: FeedEvent): LeaderEvent {
  const { id, wallet, kind, market, side, ts, fillCount } = event;
  return {
    id,
    wallet,
    kind,
    market,
    side,
    ts,
    fillCount,
    leverage: knownFigure(event.leverage) ?? 0,
    riskPctOfEquity: knownFigure(event.riskPctOfEquity) ?? 0,
    driftCostPct: knownFigure(event.driftCostPct),
    entryPrice: knownFigure(event.entryPrice),
    pnlPct: knownFigure(event.pnlPct),
    realizedPnlUsd: knownFigure(event.realizedPnlUsd),
  };
}
