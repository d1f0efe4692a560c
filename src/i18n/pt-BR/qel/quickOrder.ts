import type { LanguageTables } from '../../languageTables';

export const quickOrder = {
  amountUsdc: 'Valor (USDC)',
  amountCoin: 'Quantidade ({{coin}})',
  priceOffTick: 'O preço precisa ser múltiplo do passo de preço ({{tick}}).',
  enterPrice: 'Informe um preço limite.',
  enterAmount: 'Informe um valor.',
  marketChanged: 'O mercado mudou — abra a ordem rápida de novo pelo gráfico.',
  adjustMarginChip: 'M',
  costExplainTitle: 'Custo',
  costExplainBody:
    'Custo é a margem que esta ordem exige com sua alavancagem atual: o tamanho da ordem dividido pela alavancagem. Ela fica reservada do seu saldo disponível enquanto a posição está aberta.',
  marketPrice: 'Preço de mercado',
  tradingPage: 'Página de negociação',
} satisfies LanguageTables['qel']['quickOrder'];
