import type { LanguageTables } from '../../languageTables';

export const launcher = {
  marketsTitle: 'Perps Hyperliquid',
  marketsBody: 'Giao dịch perp trên Hyperliquid với Vorlo',
  coinTitle: 'Perp {{coin}}',
  coinBody: 'Hợp đồng vĩnh cửu {{coin}} trên Hyperliquid — mở trong Vorlo',
} satisfies LanguageTables['qel']['launcher'];
