import type { LanguageTables } from '../../languageTables';

export const relTime = {
  minutes: '{{n}} mnt lalu',
  hours: '{{n}} jam lalu',
  days: '{{n}} hari lalu',
  now: 'baru saja',
} satisfies LanguageTables['qel']['relTime'];
