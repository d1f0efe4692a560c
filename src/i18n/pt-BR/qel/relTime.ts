import type { LanguageTables } from '../../languageTables';

export const relTime = {
  minutes: 'há {{n}} min',
  hours: 'há {{n}} h',
  days: 'há {{n}} d',
  now: 'agora',
} satisfies LanguageTables['qel']['relTime'];
