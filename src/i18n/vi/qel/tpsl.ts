import type { LanguageTables } from '../../languageTables';

export const tpsl = {
  arming: 'Đang đặt…',
  beyondLiqBody:
    'Mức cắt lỗ này nằm ở hoặc vượt quá giá thanh lý ước tính — có thể không bao giờ được thực hiện. Vẫn đặt chứ?',
  confirmRemoveSl: 'Đã xóa Cắt lỗ — xác nhận sẽ gỡ lệnh cắt lỗ đang đặt của vị thế này.',
  confirmRemoveTp: 'Đã xóa Chốt lời — xác nhận sẽ gỡ lệnh chốt lời đang đặt của vị thế này.',
  entryPriceUsdc: 'Giá vào lệnh (USDC)',
  estLiqPriceUsdc: 'Giá thanh lý ước tính (USDC)',
  failed: 'Không thể đặt TP/SL.',
  noLongerArmed: 'Vị thế này không còn lệnh {{stop}} ở {{px}}.',
  neverFilled:
    'Vị thế {{coin}} của bạn vẫn đang mở và không còn lệnh {{stop}} ở {{px}}. Lệnh đã kích hoạt nhưng không được khớp hết — hãy đóng vị thế, hoặc đặt lại trong TP/SL.',
  neverReplaced:
    'Vị thế {{coin}} của bạn hiện không có lệnh {{stop}} ở {{px}}. Chưa có lệnh nào thay thế — hãy đặt lại trong TP/SL.',
  markPriceUsdc: 'Giá đánh dấu (USDC)',
  pnl: 'PnL',
  removeTpsl: 'Gỡ TP/SL',
  removing: 'Đang gỡ…',
  slNearLiqWarning:
    'Khi thị trường biến động nhanh, đặt giá kích hoạt cắt lỗ gần giá thanh lý có thể khiến lệnh không được thực hiện.',
  slTrigger: 'Kích hoạt SL',
  title: 'TP/SL',
  tpTrigger: 'Kích hoạt TP',
  triggerShouldBeHigher: 'Giá kích hoạt phải cao hơn giá đánh dấu.',
  triggerShouldBeLower: 'Giá kích hoạt phải thấp hơn giá đánh dấu.',
  unmanagedTriggers:
    'Vị thế này có các lệnh kích hoạt đang đặt mà trình sửa này không hiển thị được. Hãy quản lý chúng trong Lệnh mở trước khi sửa TP/SL tại đây.',
  invalidPrice: 'Hãy nhập giá kích hoạt hợp lệ.',
  invalidPnl: 'Hãy nhập số PnL hợp lệ.',
  pnlUnitTitle: 'Đơn vị PnL',
  pnlUnitUsdc: 'USDC',
  pnlUnitPct: '%',
  positionPreviewTp:
    'Khi <b>Giá đánh dấu</b> đạt {{px}}, lệnh Take Profit Market sẽ được kích hoạt để đóng vị thế này{{share}}. PNL ước tính là {{pnl}} USDC.',
  positionPreviewSl:
    'Khi <b>Giá đánh dấu</b> đạt {{px}}, lệnh Stop Market sẽ được kích hoạt để đóng vị thế này{{share}}. PNL ước tính là {{pnl}} USDC.',
  previewTpLimit:
    'Khi <b>Giá đánh dấu</b> đạt {{px}}, lệnh Take Profit Limit ở {{px}} sẽ được kích hoạt để đóng vị thế này{{share}}. PNL ước tính là {{pnl}} USDC.',
  previewSlLimit:
    'Khi <b>Giá đánh dấu</b> đạt {{px}}, lệnh Stop Limit ở {{px}} sẽ được kích hoạt để đóng vị thế này{{share}}. PNL ước tính là {{pnl}} USDC.',
  amount: 'Số lượng',
  armAnyway: 'Vẫn đặt',
  limitOrder: 'Lệnh giới hạn',
  long: 'Long',
  mark: 'Mark',
  perp: 'Perp',
  positionAmount: 'Khối lượng vị thế',
  short: 'Short',
  stopLoss: 'Cắt lỗ',
  symbol: 'Cặp',
  takeProfit: 'Chốt lời',
} satisfies LanguageTables['qel']['tpsl'];
