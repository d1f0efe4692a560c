import type { LanguageTables } from '../../languageTables';

export const close = {
  closedToast: 'Posisi ditutup',
  estimatedPnl: 'Estimasi PNL',
  failed: 'Tidak dapat menutup posisi.',
  limitPlacedToast: 'Order limit reduce-only ditempatkan',
  minNotional: 'Penutupan sebagian harus bernilai nosional minimal 10 USDC.',
  reducedToast: 'Posisi dikurangi {{pct}}%',
  title: 'Tutup Posisi',
  invalidAmount: 'Masukkan jumlah yang valid.',
  invalidPrice: 'Masukkan harga yang valid.',
  marketPrice: 'Harga Pasar',
  positionAmount: 'Jumlah Posisi',
  price: 'Harga',
} satisfies LanguageTables['qel']['close'];
