import type { LanguageTables } from '../../languageTables';

export const region = {
  notAvailable: 'Bölgenizde kullanılamıyor.',
  depositNotAvailable:
    'Yatırma bölgenizde kullanılamıyor. Çekim yapmak ve pozisyon kapatmak hâlâ mümkün.',
} satisfies LanguageTables['qel']['region'];
