import type { LanguageTables } from '../../languageTables';

export const crash = {
  title: 'Bir şeyler ters gitti',
  body: 'Hata bize bildirildi. Tekrar deneyin veya uygulamayı yeniden başlatın.',
  restart: 'Uygulamayı yeniden başlat',
  tryAgain: 'Tekrar dene',
} satisfies LanguageTables['qel']['crash'];
