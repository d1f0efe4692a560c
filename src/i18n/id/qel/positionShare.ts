import type { LanguageTables } from '../../languageTables';

export const positionShare = {
  cardStyle: 'Gaya kartu {{n}}/{{total}}',
  futuresWordmark: 'PERPS',
  open: 'Bagikan kartu PNL',
  pnl: 'PNL',
  pnlAndRoi: 'PNL & ROI',
  referralCode: 'Kode Referral {{code}}',
  roi: 'ROI',
  shareTextBoth:
    '{{pair}} Perpetual {{side}} {{lev}}x · PNL {{pnl}} USDC · ROI {{roi}} · Masuk {{entry}} · Terakhir {{last}} — {{url}}',
  shareTextPnl:
    '{{pair}} Perpetual {{side}} {{lev}}x · PNL {{pnl}} USDC · Masuk {{entry}} · Terakhir {{last}} — {{url}}',
  shareTextRoi:
    '{{pair}} Perpetual {{side}} {{lev}}x · ROI {{roi}} · Masuk {{entry}} · Terakhir {{last}} — {{url}}',
  x: 'X',
  spotWordmark: 'SPOT',
  shareTextSpotPnl:
    '{{pair}} Spot · Memegang {{total}} {{base}} · PNL {{pnl}} USDC · Harga rata-rata {{entry}} · Terakhir {{last}} — {{url}}',
  shareTextSpotRoi:
    '{{pair}} Spot · Memegang {{total}} {{base}} · ROI {{roi}} · Harga rata-rata {{entry}} · Terakhir {{last}} — {{url}}',
  shareTextSpotBoth:
    '{{pair}} Spot · Memegang {{total}} {{base}} · PNL {{pnl}} USDC · ROI {{roi}} · Harga rata-rata {{entry}} · Terakhir {{last}} — {{url}}',
  shareTextClosedPnl:
    '{{pair}} Perpetual {{sideLev}} · Ditutup · PNL {{pnl}} USDC · Masuk {{entry}} · Rata-rata Tutup {{close}} — {{url}}',
  shareTextClosedRoi:
    '{{pair}} Perpetual {{sideLev}} · Ditutup · ROI {{roi}} · Masuk {{entry}} · Rata-rata Tutup {{close}} — {{url}}',
  shareTextClosedBoth:
    '{{pair}} Perpetual {{sideLev}} · Ditutup · PNL {{pnl}} USDC · ROI {{roi}} · Masuk {{entry}} · Rata-rata Tutup {{close}} — {{url}}',
  copied: 'Disalin',
  copy: 'Salin',
  entryPrice: 'Harga Masuk',
  lastPrice: 'Harga Terakhir',
  perpetual: 'Perpetual',
  save: 'Simpan',
  selectInformation: 'Pilih Informasi',
  telegram: 'Telegram',
  more: 'Lainnya',
  holding: 'Kepemilikan',
  averageClosePrice: 'Harga Tutup Rata-rata',
} satisfies LanguageTables['qel']['positionShare'];
