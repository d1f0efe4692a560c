export interface CopySettings {
  /** In USDC. Absent where the backend does not tell. */
  allocationUsd?: number;
  /** Absent: the leader's own leverage. */
  leverageCap?: number;
  /** Pauses the copy after such a loss. */
  stopLossPct?: number;
  maxPositionUsd?: number;
}

/** One trade that was copied. */
export interface CopyTrade {
  id: string;
  market: string;
  side: 'long' | 'short';
  kind: 'open' | 'close';
  notionalUsd: number;
  realizedPnlUsd?: number;
  occurredAt: string;
}

export interface CopyRelationship {
  /** Of the leader. */
  wallet: string;
  /** "active" or "paused"; the backend may know others. */
  status: string;
  settings: CopySettings;
  /** Absent where the backend does not tell. */
  pnlSinceStartUsd?: number;
  startedAt: string;
  /** Newest first. */
  recentTrades: readonly CopyTrade[];
}

export type Copies = Readonly<Record<string, CopyRelationship>>;
