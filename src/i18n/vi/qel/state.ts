import type { LanguageTables } from '../../languageTables';

export const state = {
  oneMoment: 'Vui lòng chờ…',
  loading: 'Đang tải',
  tapToReload: 'Chạm để tải lại',
} satisfies LanguageTables['qel']['state'];
