import type { LanguageTables } from '../../languageTables';

export const relTime = {
  minutes: '{{n}} 分鐘前',
  hours: '{{n}} 小時前',
  days: '{{n}} 天前',
  now: '剛剛',
} satisfies LanguageTables['qel']['relTime'];
