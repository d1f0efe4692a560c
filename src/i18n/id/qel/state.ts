import type { LanguageTables } from '../../languageTables';

export const state = {
  oneMoment: 'Sebentar…',
  loading: 'Memuat',
  tapToReload: 'Ketuk untuk memuat ulang',
} satisfies LanguageTables['qel']['state'];
