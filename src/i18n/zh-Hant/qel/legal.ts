import type { LanguageTables } from '../../languageTables';

export const legal = {
  privacyLink: '隱私政策',
  termsLink: '服務條款',
} satisfies LanguageTables['qel']['legal'];
