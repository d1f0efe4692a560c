import type { LanguageTables } from '../../languageTables';

export const tpsl = {
  arming: 'Ativando…',
  beyondLiqBody:
    'Este stop loss está no preço de liquidação estimado ou além dele — talvez nunca seja executado. Ativar mesmo assim?',
  confirmRemoveSl: 'Stop loss vazio — ao confirmar, o stop loss ativo desta posição é removido.',
  confirmRemoveTp:
    'Take profit vazio — ao confirmar, o take profit ativo desta posição é removido.',
  entryPriceUsdc: 'Entrada (USDC)',
  estLiqPriceUsdc: 'Preço liq. est. (USDC)',
  failed: 'Não foi possível definir TP/SL.',
  noLongerArmed: 'Esta posição não tem mais seu {{stop}} em {{px}}.',
  neverFilled:
    'Sua posição em {{coin}} continua aberta, sem seu {{stop}} em {{px}}. Ele foi acionado, mas não foi executado por completo — feche a posição ou defina de novo em TP/SL.',
  neverReplaced:
    'Sua posição em {{coin}} está sem seu {{stop}} em {{px}}. Nenhum outro ficou no lugar — defina de novo em TP/SL.',
  markPriceUsdc: 'Marcação (USDC)',
  pnl: 'PnL',
  removeTpsl: 'Remover TP/SL',
  removing: 'Removendo…',
  slNearLiqWarning:
    'Em um mercado que muda rápido, um stop loss com preço de acionamento perto do preço de liquidação pode não ser executado.',
  slTrigger: 'Preço SL',
  title: 'TP/SL',
  tpTrigger: 'Preço TP',
  triggerShouldBeHigher: 'O preço de acionamento deve ser maior que o preço de marcação.',
  triggerShouldBeLower: 'O preço de acionamento deve ser menor que o preço de marcação.',
  unmanagedTriggers:
    'Esta posição tem ordens de acionamento ativas que este editor não mostra. Gerencie-as em Ordens abertas antes de editar TP/SL aqui.',
  invalidPrice: 'Informe um preço de acionamento válido.',
  invalidPnl: 'Informe um valor de PnL válido.',
  pnlUnitTitle: 'Unidade do PnL',
  pnlUnitUsdc: 'USDC',
  pnlUnitPct: '%',
  positionPreviewTp:
    'Quando o <b>preço de marcação</b> chegar a {{px}}, uma ordem take profit a mercado será acionada para fechar esta posição{{share}}. O PNL estimado é de {{pnl}} USDC.',
  positionPreviewSl:
    'Quando o <b>preço de marcação</b> chegar a {{px}}, uma ordem stop a mercado será acionada para fechar esta posição{{share}}. O PNL estimado é de {{pnl}} USDC.',
  previewTpLimit:
    'Quando o <b>preço de marcação</b> chegar a {{px}}, uma ordem take profit limite a {{px}} será acionada para fechar esta posição{{share}}. O PNL estimado é de {{pnl}} USDC.',
  previewSlLimit:
    'Quando o <b>preço de marcação</b> chegar a {{px}}, uma ordem stop limite a {{px}} será acionada para fechar esta posição{{share}}. O PNL estimado é de {{pnl}} USDC.',
  amount: 'Quantidade',
  armAnyway: 'Ativar mesmo assim',
  limitOrder: 'Ordem limite',
  long: 'Long',
  mark: 'Marcação',
  perp: 'Perp',
  positionAmount: 'Tamanho da posição',
  short: 'Short',
  stopLoss: 'Stop loss',
  symbol: 'Símbolo',
  takeProfit: 'Take profit',
} satisfies LanguageTables['qel']['tpsl'];
