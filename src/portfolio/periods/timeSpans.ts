export const HOME_TIME_SPANS = ['1D', '1W', '1M', '3M', '1Y', 'ALL'] as const;
export type HomeTimeSpan = (typeof HOME_TIME_SPANS)[number];

/** What a span of time has brought. Amounts are in USDC. */
export interface PortfolioSpan {
  span: HomeTimeSpan;
  /** Of today, in every span. */
  totalValue: number;
  pnlAbs: number;
  /** Nobody can tell yet: `pnlAbs` is no result. */
  isUnknown?: boolean;
  pnlPct: number;
  /** There is a profit, and nothing that it could be a share of. Of "1D" alone. */
  pnlPctAbsent?: boolean;
  /** `x` counts from 0, `y` is what the account was worth, `pnl` what trading had brought by then. */
  points: { x: number; y: number; pnl: number }[];
}

export type PortfolioBySpan = Record<HomeTimeSpan, PortfolioSpan>;
