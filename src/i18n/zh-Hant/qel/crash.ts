import type { LanguageTables } from '../../languageTables';

export const crash = {
  title: '發生錯誤',
  body: '錯誤已報告給我們。請重試，或重新啟動 App。',
  restart: '重新啟動 App',
  tryAgain: '重試',
} satisfies LanguageTables['qel']['crash'];
