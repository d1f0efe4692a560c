import type { LanguageTables } from '../../languageTables';

export const accountType = {
  title: 'Novo tipo de conta',
  body: 'A Hyperliquid oferece uma conta unificada: um só saldo em USDC para Spot e Perps, sem transferências entre eles. Definir esta conta como unificada? Esta escolha é feita uma única vez para uma conta nova — você também pode manter saldos separados em Spot e Perps.',
  continue: 'Usar conta unificada',
  keepSeparate: 'Manter saldos separados',
  switchTitle: 'Mudar para conta unificada?',
  switchBody:
    'Um só saldo em USDC para Perps, Spot e Earn — sem transferências entre eles e com margem compartilhada entre todos os mercados. A Hyperliquid recomenda isso para todas as contas. Não pode ser desfeito.',
  switchCta: 'Mudar',
  notNow: 'Agora não',
} satisfies LanguageTables['qel']['accountType'];
