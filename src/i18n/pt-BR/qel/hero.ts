import type { LanguageTables } from '../../languageTables';

export const hero = {
  line1Pre: 'O app que ',
  line1Accent: 'faltava',
  line1Post: ' na Hyperliquid.',
  sub: 'Suas chaves. Sem KYC.',
  bearish: 'Em baixa',
  bullish: 'Em alta',
} satisfies LanguageTables['qel']['hero'];
