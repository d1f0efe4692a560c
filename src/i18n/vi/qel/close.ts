import type { LanguageTables } from '../../languageTables';

export const close = {
  closedToast: 'Vị thế đã đóng',
  estimatedPnl: 'PNL ước tính',
  failed: 'Không thể đóng vị thế.',
  limitPlacedToast: 'Đã đặt lệnh giới hạn chỉ giảm',
  minNotional: 'Đóng một phần phải có giá trị danh nghĩa từ 10 USDC trở lên.',
  reducedToast: 'Đã giảm {{pct}}% vị thế',
  title: 'Đóng vị thế',
  invalidAmount: 'Hãy nhập số lượng hợp lệ.',
  invalidPrice: 'Hãy nhập giá hợp lệ.',
  marketPrice: 'Giá thị trường',
  positionAmount: 'Khối lượng vị thế',
  price: 'Giá',
} satisfies LanguageTables['qel']['close'];
