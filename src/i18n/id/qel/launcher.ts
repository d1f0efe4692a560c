import type { LanguageTables } from '../../languageTables';

export const launcher = {
  marketsTitle: 'Perps Hyperliquid',
  marketsBody: 'Trading perps di Hyperliquid dengan Vorlo',
  coinTitle: 'Perps {{coin}}',
  coinBody: 'Perpetual {{coin}} di Hyperliquid — buka di Vorlo',
} satisfies LanguageTables['qel']['launcher'];
