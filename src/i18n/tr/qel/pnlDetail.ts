import type { LanguageTables } from '../../languageTables';

export const pnlDetail = {
  funding: 'Fonlama Ücreti',
  fundingPaid: 'ödendi',
  fundingReceived: 'alındı',
  net: 'Net PNL',
  open: 'PNL ayrıntıları',
  openedAt: 'Açılış: {{time}}',
  realizedPnl: 'Gerçekleşen PNL',
  venueFee: 'Hyperliquid Ücreti',
  unrealizedPnl: 'Gerçekleşmemiş PNL',
  tradingFee: 'İşlem Ücreti',
  vorloFee: 'Vorlo Ücreti',
} satisfies LanguageTables['qel']['pnlDetail'];
