import type { LanguageTables } from '../../languageTables';

export const region = {
  notAvailable: 'Tidak tersedia di wilayah Anda.',
  depositNotAvailable:
    'Deposit tidak tersedia di wilayah Anda. Penarikan dan penutupan posisi tetap bisa.',
} satisfies LanguageTables['qel']['region'];
