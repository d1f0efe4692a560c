import type { LanguageTables } from '../../languageTables';

export const positionShare = {
  cardStyle: 'Kiểu thẻ {{n}}/{{total}}',
  futuresWordmark: 'PERPS',
  open: 'Chia sẻ thẻ PNL',
  pnl: 'PNL',
  pnlAndRoi: 'PNL & ROI',
  referralCode: 'Mã giới thiệu {{code}}',
  roi: 'ROI',
  shareTextBoth:
    '{{pair}} Vĩnh cửu {{side}} {{lev}}x · PNL {{pnl}} USDC · ROI {{roi}} · Giá vào lệnh {{entry}} · Giá mới nhất {{last}} — {{url}}',
  shareTextPnl:
    '{{pair}} Vĩnh cửu {{side}} {{lev}}x · PNL {{pnl}} USDC · Giá vào lệnh {{entry}} · Giá mới nhất {{last}} — {{url}}',
  shareTextRoi:
    '{{pair}} Vĩnh cửu {{side}} {{lev}}x · ROI {{roi}} · Giá vào lệnh {{entry}} · Giá mới nhất {{last}} — {{url}}',
  x: 'X',
  spotWordmark: 'SPOT',
  shareTextSpotPnl:
    '{{pair}} Spot · Đang giữ {{total}} {{base}} · PNL {{pnl}} USDC · Giá vốn {{entry}} · Giá mới nhất {{last}} — {{url}}',
  shareTextSpotRoi:
    '{{pair}} Spot · Đang giữ {{total}} {{base}} · ROI {{roi}} · Giá vốn {{entry}} · Giá mới nhất {{last}} — {{url}}',
  shareTextSpotBoth:
    '{{pair}} Spot · Đang giữ {{total}} {{base}} · PNL {{pnl}} USDC · ROI {{roi}} · Giá vốn {{entry}} · Giá mới nhất {{last}} — {{url}}',
  shareTextClosedPnl:
    '{{pair}} Vĩnh cửu {{sideLev}} · Đã đóng · PNL {{pnl}} USDC · Giá vào lệnh {{entry}} · Giá đóng TB {{close}} — {{url}}',
  shareTextClosedRoi:
    '{{pair}} Vĩnh cửu {{sideLev}} · Đã đóng · ROI {{roi}} · Giá vào lệnh {{entry}} · Giá đóng TB {{close}} — {{url}}',
  shareTextClosedBoth:
    '{{pair}} Vĩnh cửu {{sideLev}} · Đã đóng · PNL {{pnl}} USDC · ROI {{roi}} · Giá vào lệnh {{entry}} · Giá đóng TB {{close}} — {{url}}',
  copied: 'Đã sao chép',
  copy: 'Sao chép',
  entryPrice: 'Giá vào lệnh',
  lastPrice: 'Giá mới nhất',
  perpetual: 'Vĩnh cửu',
  save: 'Lưu',
  selectInformation: 'Chọn thông tin',
  telegram: 'Telegram',
  more: 'Thêm',
  holding: 'Đang giữ',
  averageClosePrice: 'Giá đóng trung bình',
} satisfies LanguageTables['qel']['positionShare'];
