import type { LanguageTables } from '../../languageTables';

export const pnlDetail = {
  funding: 'Biaya Funding',
  fundingPaid: 'dibayar',
  fundingReceived: 'diterima',
  net: 'PNL Bersih',
  open: 'Detail PNL',
  openedAt: 'Dibuka {{time}}',
  realizedPnl: 'PNL Terealisasi',
  venueFee: 'Biaya Hyperliquid',
  unrealizedPnl: 'PNL Belum Terealisasi',
  tradingFee: 'Biaya Trading',
  vorloFee: 'Biaya Vorlo',
} satisfies LanguageTables['qel']['pnlDetail'];
