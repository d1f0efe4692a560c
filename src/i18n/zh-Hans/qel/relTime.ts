import type { LanguageTables } from '../../languageTables';

export const relTime = {
  minutes: '{{n}} 分钟前',
  hours: '{{n}} 小时前',
  days: '{{n}} 天前',
  now: '刚刚',
} satisfies LanguageTables['qel']['relTime'];
