import type { LanguageTables } from '../../languageTables';

export const launcher = {
  marketsTitle: 'Hyperliquid 永續',
  marketsBody: '使用 Vorlo 在 Hyperliquid 交易永續',
  coinTitle: '{{coin}} 永續',
  coinBody: 'Hyperliquid 上的 {{coin}} 永續——在 Vorlo 中開啟',
} satisfies LanguageTables['qel']['launcher'];
