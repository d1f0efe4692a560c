import type { LanguageTables } from '../../languageTables';

export const pushPrompt = {
  title: 'Notifikasi',
  body: 'Dapatkan peringatan saat order terisi, posisi mendekati likuidasi, atau setoran tiba — ponsel Anda akan bertanya berikutnya.',
  depositTitle: 'Ingin tahu saat tiba?',
  depositBody:
    'Vorlo memberi tahu saat setoran Anda tiba, saat order terisi, dan saat posisi mendekati likuidasi.',
  continue: 'Lanjutkan',
  notNow: 'Nanti saja',
  notifyMe: 'Beri tahu saya',
} satisfies LanguageTables['qel']['pushPrompt'];
