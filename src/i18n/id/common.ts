import type { LanguageTables } from '../languageTables';

export const common = {
  signOutConfirmTitle: 'Keluar?',
  venuePricesPaused: 'Harga dijeda',
  back: 'Kembali',
  done: 'Selesai',
  cancel: 'Tidak',
  tryAgain: 'Coba lagi',
  connect: 'Hubungkan',
  signOut: 'Keluar',
  testnet: 'Testnet',
  language: 'Bahasa',
  viewOnExplorer: 'Lihat di penjelajah',
} satisfies LanguageTables['common'];
