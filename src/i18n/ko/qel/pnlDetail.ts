import type { LanguageTables } from '../../languageTables';

export const pnlDetail = {
  funding: '펀딩비',
  fundingPaid: '지급',
  fundingReceived: '수령',
  net: '순손익',
  open: '손익 상세',
  openedAt: '시작 {{time}}',
  realizedPnl: '실현 손익',
  venueFee: 'Hyperliquid 수수료',
  unrealizedPnl: '미실현 손익',
  tradingFee: '거래 수수료',
  vorloFee: 'Vorlo 수수료',
} satisfies LanguageTables['qel']['pnlDetail'];
