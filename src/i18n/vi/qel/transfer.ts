import type { LanguageTables } from '../../languageTables';

export const transfer = {
  title: 'Chuyển',
  perp: 'Perps',
  invalidAmount: 'Hãy nhập số tiền hợp lệ.',
  confirming: 'Đang xác nhận…',
  failed: 'Chuyển không thành công.',
  movedToPerp: 'Đã chuyển {{amount}} USDC sang Perp.',
  movedToSpot: 'Đã chuyển {{amount}} USDC sang Spot.',
  close: 'Đóng',
  from: 'Từ',
  to: 'Đến',
  spot: 'Spot',
  coin: 'Coin',
  amount: 'Số tiền',
  max: 'Tối đa',
  available: 'Khả dụng',
  confirm: 'Xác nhận',
} satisfies LanguageTables['qel']['transfer'];
