/** One trade of a leader, as the feed tells it. Amounts that are not known are absent. */
export interface LeaderEvent {
  id: string;
  wallet: string;
  kind: 'open' | 'close';
  market: string;
  side: 'long' | 'short';
  /** 0 when unknown. */
  leverage: number;
  /** The share of the leader's equity that is at risk; 0 when unknown. */
  riskPctOfEquity: number;
  /** ISO 8601. */
  ts: string;
  fillCount?: number;
  /** What it costs to come late, as a share of the collateral. */
  driftCostPct?: number;
  entryPrice?: number;
  /** What the trade has brought so far, leverage included. */
  pnlPct?: number;
  realizedPnlUsd?: number;
}
