import type { LanguageTables } from '../../languageTables';

export const hero = {
  line1Pre: 'Hyperliquid ',
  line1Accent: '缺少的',
  line1Post: '那款应用。',
  sub: '密钥由你掌控，无需 KYC。',
  bearish: '看跌',
  bullish: '看涨',
} satisfies LanguageTables['qel']['hero'];
