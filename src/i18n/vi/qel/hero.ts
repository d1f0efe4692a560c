import type { LanguageTables } from '../../languageTables';

export const hero = {
  line1Pre: 'App ',
  line1Accent: 'còn thiếu',
  line1Post: ' của Hyperliquid.',
  sub: 'Khóa của bạn. Không KYC.',
  bearish: 'Xu hướng giảm',
  bullish: 'Xu hướng tăng',
} satisfies LanguageTables['qel']['hero'];
