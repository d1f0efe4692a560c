import type { LanguageTables } from '../../languageTables';

export const crash = {
  title: '发生错误',
  body: '错误已报告给我们。请重试，或重启应用。',
  restart: '重启应用',
  tryAgain: '重试',
} satisfies LanguageTables['qel']['crash'];
