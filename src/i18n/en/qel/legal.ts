export const legal = {
  privacyLink: 'Privacy Policy',
  termsLink: 'Terms of Service',
} as const;
