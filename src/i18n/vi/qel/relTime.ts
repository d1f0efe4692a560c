import type { LanguageTables } from '../../languageTables';

export const relTime = {
  minutes: '{{n}} phút trước',
  hours: '{{n}} giờ trước',
  days: '{{n}} ngày trước',
  now: 'vừa xong',
} satisfies LanguageTables['qel']['relTime'];
