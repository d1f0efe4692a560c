import type { LanguageTables } from '../../languageTables';

export const quickOrder = {
  amountUsdc: 'Số tiền (USDC)',
  amountCoin: 'Số lượng ({{coin}})',
  priceOffTick: 'Giá phải là bội số của bước giá ({{tick}}).',
  enterPrice: 'Hãy nhập giá giới hạn.',
  enterAmount: 'Hãy nhập số tiền.',
  marketChanged: 'Thị trường đã thay đổi — hãy mở lại lệnh nhanh từ biểu đồ.',
  adjustMarginChip: 'M',
  costExplainTitle: 'Chi phí',
  costExplainBody:
    'Chi phí là ký quỹ mà lệnh này cần với đòn bẩy hiện tại của bạn: khối lượng lệnh chia cho đòn bẩy. Số tiền này được giữ từ số dư khả dụng trong khi vị thế còn mở.',
  marketPrice: 'Giá thị trường',
  tradingPage: 'Trang giao dịch',
} satisfies LanguageTables['qel']['quickOrder'];
