import { create } from 'zustand';

export type TradeClass = 'futures' | 'spot';

/** What the trade tab shows, for as long as the app runs. */
export interface TradeSession {
  cls: TradeClass;
  /** The spot pair shown last. */
  spotIndex: number | null;
}

export const useTradeSession = create<TradeSession>(() => ({ cls: 'futures', spotIndex: null }));

export const rememberTradeClass = (cls: TradeClass): void => useTradeSession.setState({ cls });

export const rememberSpotPair = (index: number | null): void =>
  useTradeSession.setState({ spotIndex: Number.isInteger(index) && index! >= 0 ? index : null });
