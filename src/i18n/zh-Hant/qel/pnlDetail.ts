import type { LanguageTables } from '../../languageTables';

export const pnlDetail = {
  funding: '資金費用',
  fundingPaid: '支付',
  fundingReceived: '收到',
  net: '淨盈虧',
  open: '盈虧詳情',
  openedAt: '開倉於 {{time}}',
  realizedPnl: '已實現盈虧',
  venueFee: 'Hyperliquid 手續費',
  unrealizedPnl: '未實現盈虧',
  tradingFee: '交易手續費',
  vorloFee: 'Vorlo 手續費',
} satisfies LanguageTables['qel']['pnlDetail'];
