import type { LanguageTables } from '../../languageTables';

export const close = {
  closedToast: 'Posição fechada',
  estimatedPnl: 'PNL estimado',
  failed: 'Não foi possível fechar a posição.',
  limitPlacedToast: 'Ordem limite Somente reduzir criada',
  minNotional: 'Um fechamento parcial precisa ter valor nocional de ao menos 10 USDC.',
  reducedToast: 'Posição reduzida em {{pct}}%',
  title: 'Fechar posição',
  invalidAmount: 'Informe uma quantidade válida.',
  invalidPrice: 'Informe um preço válido.',
  marketPrice: 'Preço de mercado',
  positionAmount: 'Tamanho da posição',
  price: 'Preço',
} satisfies LanguageTables['qel']['close'];
