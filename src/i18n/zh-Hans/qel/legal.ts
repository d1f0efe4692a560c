import type { LanguageTables } from '../../languageTables';

export const legal = {
  privacyLink: '隐私政策',
  termsLink: '服务条款',
} satisfies LanguageTables['qel']['legal'];
