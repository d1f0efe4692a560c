import type { LanguageTables } from '../../languageTables';

export const receipts = {
  filled: 'Đã khớp: {{side}} {{size}} {{base}} @ {{price}}',
  resting: 'Đang chờ: {{side}} {{size}} {{base}} @ {{price}}',
  filledPaper: 'Đã khớp: {{side}} {{size}} {{base}} @ {{price}} (giả lập)',
  conditionalArmedMarket:
    'Đã đặt lệnh có điều kiện: {{side}} {{size}} {{base}} · kích hoạt {{trigger}} (Mark) · Thị trường',
  conditionalArmedLimit:
    'Đã đặt lệnh có điều kiện: {{side}} {{size}} {{base}} · kích hoạt {{trigger}} (Mark) · Giới hạn {{price}}',
  conditionalFired:
    'Lệnh có điều kiện đã kích hoạt: {{side}} {{size}} {{base}} — lệnh con {{child}}',
  childFilled: 'đã khớp',
  childFilledSize: 'đã khớp {{size}} {{base}}',
  childFilledSizePrice: 'đã khớp {{size}} {{base}} @ {{price}}',
  childFilledPrice: 'đã khớp @ {{price}}',
  childResting: 'đang chờ ở {{price}}',
  childUnknown: 'chưa hiển thị — hãy kiểm tra Lệnh mở và Vị thế',
  twapStarted: 'Đã bắt đầu TWAP: {{side}} {{size}} {{base}} trong {{duration}}',
  twapChecking: 'TWAP chưa được xác nhận: {{side}} {{size}} {{base}} trong {{duration}}',
  scaledPlaced:
    'Đã đặt lệnh phân tầng: {{side}} {{size}} {{base}} qua {{orders}} lệnh từ {{lo}} đến {{hi}}',
  buy: 'Mua',
  sell: 'Bán',
} satisfies LanguageTables['qel']['receipts'];
