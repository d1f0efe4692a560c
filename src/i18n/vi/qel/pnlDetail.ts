import type { LanguageTables } from '../../languageTables';

export const pnlDetail = {
  funding: 'Phí funding',
  fundingPaid: 'đã trả',
  fundingReceived: 'đã nhận',
  net: 'PNL ròng',
  open: 'Chi tiết PNL',
  openedAt: 'Mở lúc {{time}}',
  realizedPnl: 'PNL đã thực hiện',
  venueFee: 'Phí Hyperliquid',
  unrealizedPnl: 'PNL chưa thực hiện',
  tradingFee: 'Phí giao dịch',
  vorloFee: 'Phí Vorlo',
} satisfies LanguageTables['qel']['pnlDetail'];
