import type { LanguageTables } from '../../languageTables';

export const crash = {
  title: 'Đã xảy ra lỗi',
  body: 'Lỗi đã được báo cho chúng tôi. Hãy thử lại hoặc khởi động lại ứng dụng.',
  restart: 'Khởi động lại',
  tryAgain: 'Thử lại',
} satisfies LanguageTables['qel']['crash'];
