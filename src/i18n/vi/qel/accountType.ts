import type { LanguageTables } from '../../languageTables';

export const accountType = {
  title: 'Cập nhật loại tài khoản',
  body: 'Hyperliquid có tài khoản hợp nhất: một số dư USDC dùng chung cho Spot và Perps, không cần chuyển qua lại. Đặt tài khoản này thành hợp nhất? Đây là lựa chọn một lần cho tài khoản mới — bạn cũng có thể giữ số dư Spot và Perps riêng.',
  continue: 'Dùng tài khoản hợp nhất',
  keepSeparate: 'Giữ số dư riêng',
  switchTitle: 'Chuyển sang tài khoản hợp nhất?',
  switchBody:
    'Một số dư USDC cho Perps, Spot và Earn — không cần chuyển qua lại, ký quỹ dùng chung cho mọi thị trường. Hyperliquid khuyên dùng cho mọi tài khoản. Không thể hoàn tác.',
  switchCta: 'Chuyển đổi',
  notNow: 'Để sau',
} satisfies LanguageTables['qel']['accountType'];
