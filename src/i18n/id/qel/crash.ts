import type { LanguageTables } from '../../languageTables';

export const crash = {
  title: 'Terjadi kesalahan',
  body: 'Kesalahan sudah dilaporkan kepada kami. Coba lagi, atau mulai ulang aplikasi.',
  restart: 'Mulai ulang aplikasi',
  tryAgain: 'Coba lagi',
} satisfies LanguageTables['qel']['crash'];
