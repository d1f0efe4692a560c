import type { LanguageTables } from '../../languageTables';

export const state = {
  oneMoment: '請稍候…',
  loading: '載入中',
  tapToReload: '點按重新載入',
} satisfies LanguageTables['qel']['state'];
