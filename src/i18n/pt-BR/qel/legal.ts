import type { LanguageTables } from '../../languageTables';

export const legal = {
  privacyLink: 'Política de Privacidade',
  termsLink: 'Termos de Serviço',
} satisfies LanguageTables['qel']['legal'];
