import type { LanguageTables } from '../../languageTables';

export const pnlDetail = {
  funding: 'Funding',
  fundingPaid: 'pago',
  fundingReceived: 'recebido',
  net: 'PNL líquido',
  open: 'Detalhes do PNL',
  openedAt: 'Aberta em {{time}}',
  realizedPnl: 'PNL realizado',
  venueFee: 'Taxa da Hyperliquid',
  unrealizedPnl: 'PNL não realizado',
  tradingFee: 'Taxa de negociação',
  vorloFee: 'Taxa Vorlo',
} satisfies LanguageTables['qel']['pnlDetail'];
