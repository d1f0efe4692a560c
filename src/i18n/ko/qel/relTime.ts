import type { LanguageTables } from '../../languageTables';

export const relTime = {
  minutes: '{{n}}분 전',
  hours: '{{n}}시간 전',
  days: '{{n}}일 전',
  now: '방금',
} satisfies LanguageTables['qel']['relTime'];
