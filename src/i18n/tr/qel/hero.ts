import type { LanguageTables } from '../../languageTables';

export const hero = {
  line1Pre: "Hyperliquid'in ",
  line1Accent: 'eksik',
  line1Post: ' uygulaması.',
  sub: 'Anahtarlar sende. KYC yok.',
  bearish: 'Düşüş beklentisi',
  bullish: 'Yükseliş beklentisi',
} satisfies LanguageTables['qel']['hero'];
