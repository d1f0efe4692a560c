import type { LanguageTables } from '../../languageTables';

export const state = {
  oneMoment: '请稍候…',
  loading: '加载中',
  tapToReload: '点击重新加载',
} satisfies LanguageTables['qel']['state'];
