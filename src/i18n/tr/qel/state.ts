import type { LanguageTables } from '../../languageTables';

export const state = {
  oneMoment: 'Bir saniye…',
  loading: 'Yükleniyor',
  tapToReload: 'Yenilemek için dokunun',
} satisfies LanguageTables['qel']['state'];
