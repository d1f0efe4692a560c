import type { LanguageTables } from '../../languageTables';

export const hero = {
  line1Pre: 'Hyperliquid에 ',
  line1Accent: '없던',
  line1Post: ' 바로 그 앱.',
  sub: '키는 내 손에. KYC 없이.',
  bearish: '약세',
  bullish: '강세',
} satisfies LanguageTables['qel']['hero'];
