import type { LanguageTables } from '../../languageTables';

export const crash = {
  title: '문제가 발생했습니다',
  body: '오류가 저희에게 보고되었습니다. 다시 시도하거나 앱을 다시 시작하세요.',
  restart: '앱 다시 시작',
  tryAgain: '다시 시도',
} satisfies LanguageTables['qel']['crash'];
