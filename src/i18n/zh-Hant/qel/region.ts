import type { LanguageTables } from '../../languageTables';

export const region = {
  notAvailable: '您所在的地區不可用。',
  depositNotAvailable: '您所在的地區無法充值。提領和平倉仍可使用。',
} satisfies LanguageTables['qel']['region'];
