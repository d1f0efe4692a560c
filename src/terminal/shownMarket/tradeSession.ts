export type TradeClass = 'futures' | 'spot';

/** What the trade tab shows, for as long as the app runs. */
export interface TradeSession {
  cls: TradeClass;
  /** The spot pair shown last. */
  spotIndex: number | null;
}

const session: TradeSession = { cls: 'futures', spotIndex: null };

export const readTradeSession = (): Readonly<TradeSession> => session;

export function rememberTradeClass(cls: TradeClass): void {
  session.cls = cls;
}

export function rememberSpotPair(index: number | null): void {
  session.spotIndex = Number.isInteger(index) && index! >= 0 ? index : null;
}
