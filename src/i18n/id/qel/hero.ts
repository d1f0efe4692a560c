import type { LanguageTables } from '../../languageTables';

export const hero = {
  line1Pre: 'Aplikasi Hyperliquid yang selama ini ',
  line1Accent: 'dinanti',
  line1Post: '.',
  sub: 'Kunci milik Anda. Tanpa KYC.',
  bearish: 'Bearish',
  bullish: 'Bullish',
} satisfies LanguageTables['qel']['hero'];
