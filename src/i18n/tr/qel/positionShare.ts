import type { LanguageTables } from '../../languageTables';

export const positionShare = {
  cardStyle: 'Kart stili {{n}}/{{total}}',
  futuresWordmark: 'PERPS',
  open: 'PNL kartını paylaş',
  pnl: 'PNL',
  pnlAndRoi: 'PNL & ROI',
  referralCode: 'Davet Kodu {{code}}',
  roi: 'ROI',
  shareTextBoth:
    '{{pair}} Perpetual {{side}} {{lev}}x · PNL {{pnl}} USDC · ROI {{roi}} · Giriş {{entry}} · Son {{last}} — {{url}}',
  shareTextPnl:
    '{{pair}} Perpetual {{side}} {{lev}}x · PNL {{pnl}} USDC · Giriş {{entry}} · Son {{last}} — {{url}}',
  shareTextRoi:
    '{{pair}} Perpetual {{side}} {{lev}}x · ROI {{roi}} · Giriş {{entry}} · Son {{last}} — {{url}}',
  x: 'X',
  spotWordmark: 'SPOT',
  shareTextSpotPnl:
    '{{pair}} Spot · Eldeki {{total}} {{base}} · PNL {{pnl}} USDC · Maliyet {{entry}} · Son {{last}} — {{url}}',
  shareTextSpotRoi:
    '{{pair}} Spot · Eldeki {{total}} {{base}} · ROI {{roi}} · Maliyet {{entry}} · Son {{last}} — {{url}}',
  shareTextSpotBoth:
    '{{pair}} Spot · Eldeki {{total}} {{base}} · PNL {{pnl}} USDC · ROI {{roi}} · Maliyet {{entry}} · Son {{last}} — {{url}}',
  shareTextClosedPnl:
    '{{pair}} Perpetual {{sideLev}} · Kapatıldı · PNL {{pnl}} USDC · Giriş {{entry}} · Ort. Kapanış {{close}} — {{url}}',
  shareTextClosedRoi:
    '{{pair}} Perpetual {{sideLev}} · Kapatıldı · ROI {{roi}} · Giriş {{entry}} · Ort. Kapanış {{close}} — {{url}}',
  shareTextClosedBoth:
    '{{pair}} Perpetual {{sideLev}} · Kapatıldı · PNL {{pnl}} USDC · ROI {{roi}} · Giriş {{entry}} · Ort. Kapanış {{close}} — {{url}}',
  copied: 'Kopyalandı',
  copy: 'Kopyala',
  entryPrice: 'Giriş Fiyatı',
  lastPrice: 'Son Fiyat',
  perpetual: 'Perpetual',
  save: 'Kaydet',
  selectInformation: 'Bilgi Seç',
  telegram: 'Telegram',
  more: 'Diğer',
  holding: 'Eldeki',
  averageClosePrice: 'Ortalama Kapanış Fiyatı',
} satisfies LanguageTables['qel']['positionShare'];
