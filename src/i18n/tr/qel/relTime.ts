import type { LanguageTables } from '../../languageTables';

export const relTime = {
  minutes: '{{n}} dk önce',
  hours: '{{n}} sa önce',
  days: '{{n}} gün önce',
  now: 'şimdi',
} satisfies LanguageTables['qel']['relTime'];
