export const close = {
  closedToast: 'Position closed',
  estimatedPnl: 'Estimated PNL',
  failed: 'Could not close the position.',
  limitPlacedToast: 'Reduce-only limit order placed',
  minNotional: 'A partial close must be at least 10 USDC in notional value.',
  reducedToast: 'Position reduced by {{pct}}%',
  title: 'Close Position',
  invalidAmount: 'Enter a valid amount.',
  invalidPrice: 'Enter a valid price.',
  marketPrice: 'Market Price',
  positionAmount: 'Position Amount',
  price: 'Price',
} as const;
