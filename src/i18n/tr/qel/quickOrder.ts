import type { LanguageTables } from '../../languageTables';

export const quickOrder = {
  amountUsdc: 'Miktar (USDC)',
  amountCoin: 'Miktar ({{coin}})',
  priceOffTick: 'Fiyat, fiyat adımının ({{tick}}) katı olmalıdır.',
  enterPrice: 'Bir limit fiyatı girin.',
  enterAmount: 'Bir miktar girin.',
  marketChanged: 'Piyasa değişti — hızlı emri grafikten yeniden açın.',
  adjustMarginChip: 'M',
  costExplainTitle: 'Maliyet',
  costExplainBody:
    'Maliyet, bu emrin güncel kaldıracınızla gerektirdiği teminattır: emir büyüklüğünün kaldıraca bölümü. Pozisyon açık olduğu sürece kullanılabilir bakiyenizden ayrılır.',
  marketPrice: 'Piyasa Fiyatı',
  tradingPage: 'İşlem sayfası',
} satisfies LanguageTables['qel']['quickOrder'];
