import type { LanguageTables } from '../../languageTables';

export const legal = {
  privacyLink: 'Chính sách quyền riêng tư',
  termsLink: 'Điều khoản dịch vụ',
} satisfies LanguageTables['qel']['legal'];
