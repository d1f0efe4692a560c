import type { LanguageTables } from '../../languageTables';

export const quickOrder = {
  amountUsdc: 'Jumlah (USDC)',
  amountCoin: 'Jumlah ({{coin}})',
  priceOffTick: 'Harga harus kelipatan tick ({{tick}}).',
  enterPrice: 'Masukkan harga limit.',
  enterAmount: 'Masukkan jumlah.',
  marketChanged: 'Pasar berubah — buka order cepat dari grafik lagi.',
  adjustMarginChip: 'M',
  costExplainTitle: 'Biaya',
  costExplainBody:
    'Biaya adalah margin yang diperlukan order ini pada leverage Anda saat ini: ukuran order dibagi leverage. Margin ditahan dari saldo Anda yang tersedia selama posisi terbuka.',
  marketPrice: 'Harga Pasar',
  tradingPage: 'Halaman trading',
} satisfies LanguageTables['qel']['quickOrder'];
