import { createContext, useContext } from 'react';

/** One move of a leader. Amounts are in USD, shares in percent. */
export interface LeaderEvent {
  id: string;
  wallet: string;
  kind: 'open' | 'close';
  market: string;
  side: 'long' | 'short';
  /** 0: unknown. */
  leverage: number;
  /** What the move puts at risk of the leader's equity. 0: unknown. */
  riskPctOfEquity: number;
  /** ISO 8601. */
  ts: string;
  fillCount?: number;
  /** How far the price has gone since the leader's entry. */
  driftCostPct?: number;
  entryPrice?: number;
  /** Leveraged. */
  pnlPct?: number;
  realizedPnlUsd?: number;
}

/** What opens the sheets about leaders. */
export interface LeaderTradeActions {
  openTrade: (event: LeaderEvent) => void;
  /** To copy that one trade, above the sheet about it. */
  openCopy: (event: LeaderEvent) => void;
  openTrader: (wallet: string) => void;
  /** The trades behind a trader's figures. */
  openReceipts: (wallet: string, windowDays?: number) => void;
  openCopySetup: (wallet: string) => void;
}

export const LeaderTradeContext = createContext<LeaderTradeActions | null>(null);

export function useLeaderTrade(): LeaderTradeActions {
  const actions = useContext(LeaderTradeContext);
  if (!actions) throw new Error('useLeaderTrade outside LeaderTradeProvider');
  return actions;
}
