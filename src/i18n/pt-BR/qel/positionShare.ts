import type { LanguageTables } from '../../languageTables';

export const positionShare = {
  cardStyle: 'Estilo de cartão {{n}} de {{total}}',
  futuresWordmark: 'PERPS',
  open: 'Compartilhar cartão de PNL',
  pnl: 'PNL',
  pnlAndRoi: 'PNL e ROI',
  referralCode: 'Código de indicação {{code}}',
  roi: 'ROI',
  shareTextBoth:
    '{{pair}} Perpetual {{side}} {{lev}}x · PNL {{pnl}} USDC · ROI {{roi}} · Entrada {{entry}} · Último {{last}} — {{url}}',
  shareTextPnl:
    '{{pair}} Perpetual {{side}} {{lev}}x · PNL {{pnl}} USDC · Entrada {{entry}} · Último {{last}} — {{url}}',
  shareTextRoi:
    '{{pair}} Perpetual {{side}} {{lev}}x · ROI {{roi}} · Entrada {{entry}} · Último {{last}} — {{url}}',
  x: 'X',
  spotWordmark: 'SPOT',
  shareTextSpotPnl:
    '{{pair}} Spot · Em carteira {{total}} {{base}} · PNL {{pnl}} USDC · Custo {{entry}} · Último {{last}} — {{url}}',
  shareTextSpotRoi:
    '{{pair}} Spot · Em carteira {{total}} {{base}} · ROI {{roi}} · Custo {{entry}} · Último {{last}} — {{url}}',
  shareTextSpotBoth:
    '{{pair}} Spot · Em carteira {{total}} {{base}} · PNL {{pnl}} USDC · ROI {{roi}} · Custo {{entry}} · Último {{last}} — {{url}}',
  shareTextClosedPnl:
    '{{pair}} Perpetual {{sideLev}} · Fechada · PNL {{pnl}} USDC · Entrada {{entry}} · Saída média {{close}} — {{url}}',
  shareTextClosedRoi:
    '{{pair}} Perpetual {{sideLev}} · Fechada · ROI {{roi}} · Entrada {{entry}} · Saída média {{close}} — {{url}}',
  shareTextClosedBoth:
    '{{pair}} Perpetual {{sideLev}} · Fechada · PNL {{pnl}} USDC · ROI {{roi}} · Entrada {{entry}} · Saída média {{close}} — {{url}}',
  copied: 'Copiado',
  copy: 'Copiar',
  entryPrice: 'Preço de entrada',
  lastPrice: 'Último preço',
  perpetual: 'Perpetual',
  save: 'Salvar',
  selectInformation: 'Escolher informações',
  telegram: 'Telegram',
  more: 'Mais',
  holding: 'Em carteira',
  averageClosePrice: 'Preço médio de saída',
} satisfies LanguageTables['qel']['positionShare'];
