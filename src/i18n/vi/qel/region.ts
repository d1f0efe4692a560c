import type { LanguageTables } from '../../languageTables';

export const region = {
  notAvailable: 'Không khả dụng tại khu vực của bạn.',
  depositNotAvailable:
    'Không thể nạp tiền tại khu vực của bạn. Vẫn có thể rút tiền và đóng vị thế.',
} satisfies LanguageTables['qel']['region'];
