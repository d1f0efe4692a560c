export const launcher = {
  marketsTitle: 'Hyperliquid perps',
  marketsBody: 'Trade perps on Hyperliquid with Vorlo',
  coinTitle: '{{coin}} perps',
  coinBody: '{{coin}} perpetual on Hyperliquid — open in Vorlo',
} as const;
