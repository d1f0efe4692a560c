import type { LanguageTables } from '../languageTables';

export const common = {
  signOutConfirmTitle: 'Đăng xuất?',
  venuePricesPaused: 'Giá tạm dừng',
  back: 'Quay lại',
  done: 'Xong',
  cancel: 'Không',
  tryAgain: 'Thử lại',
  connect: 'Kết nối',
  signOut: 'Đăng xuất',
  testnet: 'Testnet',
  language: 'Ngôn ngữ',
  viewOnExplorer: 'Xem trên trình khám phá blockchain',
} satisfies LanguageTables['common'];
