import type { LanguageTables } from '../../languageTables';

export const legal = {
  privacyLink: 'Gizlilik Politikası',
  termsLink: 'Hizmet Koşulları',
} satisfies LanguageTables['qel']['legal'];
