import type { LanguageTables } from '../languageTables';

export const common = {
  signOutConfirmTitle: 'Çıkış yapılsın mı?',
  venuePricesPaused: 'Fiyatlar duraklatıldı',
  back: 'Geri',
  done: 'Bitti',
  cancel: 'Vazgeç',
  tryAgain: 'Tekrar dene',
  connect: 'Bağlan',
  signOut: 'Çıkış yap',
  testnet: 'Testnet',
  language: 'Dil',
  viewOnExplorer: 'Gezginde görüntüle',
} satisfies LanguageTables['common'];
