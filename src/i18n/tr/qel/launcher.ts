import type { LanguageTables } from '../../languageTables';

export const launcher = {
  marketsTitle: 'Hyperliquid perps',
  marketsBody: "Hyperliquid'de Vorlo ile perps işlemi yapın",
  coinTitle: '{{coin}} perps',
  coinBody: "Hyperliquid'de {{coin}} perpetual — Vorlo'da aç",
} satisfies LanguageTables['qel']['launcher'];
