export const pnlDetail = {
  funding: 'Funding Fee',
  fundingPaid: 'paid',
  fundingReceived: 'received',
  net: 'Net PNL',
  open: 'PNL details',
  openedAt: 'Opened {{time}}',
  realizedPnl: 'Realized PNL',
  venueFee: 'Hyperliquid Fee',
  unrealizedPnl: 'Unrealized PNL',
  tradingFee: 'Trading Fee',
  vorloFee: 'Vorlo Fee',
} as const;
