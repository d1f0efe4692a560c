export const hero = {
  line1Pre: "Hyperliquid's ",
  line1Accent: 'pocket',
  line1Post: ' terminal.',
  sub: 'Your keys. No KYC.',
  bearish: 'Bearish',
  bullish: 'Bullish',
} as const;
