import type { LanguageTables } from '../../languageTables';

export const pnlDetail = {
  funding: '资金费用',
  fundingPaid: '支付',
  fundingReceived: '收到',
  net: '净盈亏',
  open: '盈亏详情',
  openedAt: '开仓于 {{time}}',
  realizedPnl: '已实现盈亏',
  venueFee: 'Hyperliquid 手续费',
  unrealizedPnl: '未实现盈亏',
  tradingFee: '交易手续费',
  vorloFee: 'Vorlo 手续费',
} satisfies LanguageTables['qel']['pnlDetail'];
