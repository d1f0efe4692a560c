import type { LanguageTables } from '../../languageTables';

export const legal = {
  privacyLink: 'Kebijakan Privasi',
  termsLink: 'Ketentuan Layanan',
} satisfies LanguageTables['qel']['legal'];
