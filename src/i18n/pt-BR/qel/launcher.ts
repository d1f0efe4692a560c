import type { LanguageTables } from '../../languageTables';

export const launcher = {
  marketsTitle: 'Perps na Hyperliquid',
  marketsBody: 'Negocie perps na Hyperliquid com o Vorlo',
  coinTitle: '{{coin}} perps',
  coinBody: '{{coin}} perpetual na Hyperliquid — abrir no Vorlo',
} satisfies LanguageTables['qel']['launcher'];
