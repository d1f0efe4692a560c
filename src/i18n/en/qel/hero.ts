export const hero = {
  line1Pre: "Hyperliquid's ",
  line1Accent: 'missing',
  line1Post: ' app.',
  sub: 'Your keys. No KYC.',
  bearish: 'Bearish',
  bullish: 'Bullish',
} as const;
