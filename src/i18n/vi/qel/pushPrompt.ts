import type { LanguageTables } from '../../languageTables';

export const pushPrompt = {
  title: 'Thông báo',
  body: 'Nhận cảnh báo khi lệnh khớp, vị thế gần bị thanh lý hoặc khoản nạp đến — điện thoại của bạn sẽ hỏi tiếp theo.',
  depositTitle: 'Báo cho bạn khi tiền đến?',
  depositBody: 'Vorlo báo cho bạn khi khoản nạp đến, khi lệnh khớp và khi vị thế gần bị thanh lý.',
  continue: 'Tiếp tục',
  notNow: 'Để sau',
  notifyMe: 'Thông báo cho tôi',
} satisfies LanguageTables['qel']['pushPrompt'];
