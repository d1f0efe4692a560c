import type { LanguageTables } from '../../languageTables';

export const state = {
  oneMoment: '잠시만 기다려 주세요…',
  loading: '불러오는 중',
  tapToReload: '눌러서 새로고침',
} satisfies LanguageTables['qel']['state'];
