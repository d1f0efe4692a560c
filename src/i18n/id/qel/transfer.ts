import type { LanguageTables } from '../../languageTables';

export const transfer = {
  title: 'Transfer',
  perp: 'Perps',
  invalidAmount: 'Masukkan jumlah yang valid.',
  confirming: 'Mengonfirmasi…',
  failed: 'Transfer gagal.',
  movedToPerp: '{{amount}} USDC dipindahkan ke Perp.',
  movedToSpot: '{{amount}} USDC dipindahkan ke Spot.',
  close: 'Tutup',
  from: 'Dari',
  to: 'Ke',
  spot: 'Spot',
  coin: 'Koin',
  amount: 'Jumlah',
  max: 'Maks',
  available: 'Tersedia',
  confirm: 'Konfirmasi',
} satisfies LanguageTables['qel']['transfer'];
