import type { LanguageTables } from '../../languageTables';

export const hero = {
  line1Pre: 'Hyperliquid ',
  line1Accent: '缺少的',
  line1Post: '那款 App。',
  sub: '密鑰由你掌控，無需 KYC。',
  bearish: '看跌',
  bullish: '看漲',
} satisfies LanguageTables['qel']['hero'];
