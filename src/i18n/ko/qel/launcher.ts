import type { LanguageTables } from '../../languageTables';

export const launcher = {
  marketsTitle: 'Hyperliquid 무기한',
  marketsBody: 'Vorlo로 Hyperliquid 무기한 거래',
  coinTitle: '{{coin}} 무기한',
  coinBody: 'Hyperliquid {{coin}} 무기한 — Vorlo에서 열기',
} satisfies LanguageTables['qel']['launcher'];
