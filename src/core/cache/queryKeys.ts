/** Keys of the server-state cache. Invalidating a key reaches every longer key that begins with it. */
export const queryKeys = {
  me: ['me'],
  referralSummary: ['referrals', 'me'],
  wallet: ['wallet'],
  hyperliquidAccount: ['hyperliquid', 'account'],
  approvals: ['hyperliquid', 'approvals'],
  builderFee: ['hyperliquid', 'builder-fee'],
  agent: ['hyperliquid', 'agent'],
  hlMarkets: ['hyperliquid', 'markets'],
  markets: ['markets'],
  market: (symbol: string) => ['markets', symbol] as const,
  positions: ['positions'],
  orders: ['orders'],
  spotOrders: ['spot', 'orders'],
  spotBalances: ['spot', 'balances'],
  spotHoldings: ['spot', 'holdings'],
  notifications: ['notifications'],
  /** Every list of alerts: those of each market, and that of all. One alert may stand in two. */
  priceAlerts: ['price-alerts'],
  leaderboard: (window: string, sort: string) => ['leaderboard', window, sort] as const,
  track: (wallet: string) => ['track', wallet] as const,
  trackReceipts: (wallet: string, windowDays: number) =>
    ['track', wallet, 'receipts', windowDays] as const,
  claim: (wallet: string) => ['claim', wallet] as const,
  follows: ['follows'],
  fillHistory: ['venue', 'fillHistory'],
  assetHistory: ['qel-asset-history'],
  depositArrivals: ['qel-deposit-arrivals'],
  points: ['points'],
  spotUsdcTotal: ['spot-usdc-total'],
  earnUser: ['earn-user'],
  earnFlows: ['earn', 'flows'],
} as const;

export const PORTFOLIO_KEY = ['portfolio'] as const;
