import type { LanguageTables } from '../../languageTables';

export const legal = {
  privacyLink: '개인정보 처리방침',
  termsLink: '서비스 약관',
} satisfies LanguageTables['qel']['legal'];
