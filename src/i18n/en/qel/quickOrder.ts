export const quickOrder = {
  amountUsdc: 'Amount (USDC)',
  amountCoin: 'Amount ({{coin}})',
  priceOffTick: 'Price must be a multiple of the tick size ({{tick}}).',
  enterPrice: 'Enter a limit price.',
  enterAmount: 'Enter an amount.',
  marketChanged: 'The market changed — open the quick order from the chart again.',
  adjustMarginChip: 'M',
  costExplainTitle: 'Cost',
  costExplainBody:
    'Cost is the margin this order needs at your current leverage: the order size divided by leverage. It is held from your available balance while the position is open.',
  marketPrice: 'Market Price',
  tradingPage: 'Trading page',
} as const;
