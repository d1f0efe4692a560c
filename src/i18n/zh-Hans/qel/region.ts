import type { LanguageTables } from '../../languageTables';

export const region = {
  notAvailable: '您所在的地区不可用。',
  depositNotAvailable: '您所在的地区无法充值。提现和平仓仍可使用。',
} satisfies LanguageTables['qel']['region'];
