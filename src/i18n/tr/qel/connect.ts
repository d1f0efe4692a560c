import type { LanguageTables } from '../../languageTables';

export const connect = {
  title: 'Cüzdanınızı bağlayın',
  subtitle:
    'Zaten sahip olduğunuz Hyperliquid hesabıyla işlem yapın. Anahtarlar cüzdan uygulamanızda kalır; Vorlo ondan yalnızca imza ister.',
  approveIn: '{{wallet}} içinde bağlantıyı onaylayın, sonra giriş mesajını imzalayın.',
  approveAgainIn: '{{wallet}} içinde bağlantıyı onaylayın.',
  cancelled: '{{wallet}} bağlantıyı onaylamadı.',
  noAccount: 'Cüzdan bir hesap bildirmedi.',
  footnote:
    "Yalnızca standart Hyperliquid hesapları. Çok imzalı hesaplar, alt hesaplar ve vault'lar bağlanamaz.",
} satisfies LanguageTables['qel']['connect'];
