import type { LanguageTables } from '../../languageTables';

export const close = {
  closedToast: 'Pozisyon kapatıldı',
  estimatedPnl: 'Tahmini PNL',
  failed: 'Pozisyon kapatılamadı.',
  limitPlacedToast: 'Sadece azalt limit emri verildi',
  minNotional: 'Kısmi kapatmanın nominal değeri en az 10 USDC olmalıdır.',
  reducedToast: 'Pozisyon azaltıldı: %{{pct}}',
  title: 'Pozisyonu Kapat',
  invalidAmount: 'Geçerli bir miktar girin.',
  invalidPrice: 'Geçerli bir fiyat girin.',
  marketPrice: 'Piyasa Fiyatı',
  positionAmount: 'Pozisyon Miktarı',
  price: 'Fiyat',
} satisfies LanguageTables['qel']['close'];
