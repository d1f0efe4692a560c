import type { LanguageTables } from '../../languageTables';

export const launcher = {
  marketsTitle: 'Hyperliquid 永续',
  marketsBody: '使用 Vorlo 在 Hyperliquid 交易永续',
  coinTitle: '{{coin}} 永续',
  coinBody: 'Hyperliquid 上的 {{coin}} 永续——在 Vorlo 中打开',
} satisfies LanguageTables['qel']['launcher'];
