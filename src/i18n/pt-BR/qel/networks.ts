import type { LanguageTables } from '../../languageTables';

export const networks = {
  minDeposit: 'Depósito mín. {{min}} USDC',
  wrongNetworkLoss: 'Enviar por outra rede pode causar perda definitiva.',
  cexGuidePrompt: 'Vai sacar de uma exchange?',
  cexGuideLink: 'Veja os passos',
  arbitrumDepositEta: 'Chegada est. < {{arbDepositMaxMin}} min',
  hyperliquidDepositEta: 'Chegada est. ≈ na hora',
  hyperliquidDepositCard: 'Já está na Hyperliquid? Envie USDC da sua conta. Na hora, sem mínimo.',
  arbitrumWithdrawEta:
    'Chega à Arbitrum One em cerca de {{arbWithdrawFromMin}}–{{arbWithdrawToMin}} minutos.',
  hyperliquidWithdrawEta: 'Chega na hora à outra conta Hyperliquid.',
  arbitrumWithdrawFee: 'Taxa de 1 USDC',
  hyperliquidWithdrawFee:
    'Taxa: ativação única de 1 USDC no primeiro envio da sua conta; depois, grátis',
  arbitrumFeeCard: 'Taxa 1.00 USDC',
  hyperliquidFeeCard: 'Taxa 0.00 USDC (1.00 USDC uma vez, no primeiro envio da sua conta)',
  minWithdrawal: 'Saque mínimo {{min}} USDC',
  arbitrumArrivalCard: 'Tempo de chegada ≈ {{arbWithdrawFromMin}}–{{arbWithdrawToMin}} min',
  hyperliquidArrivalCard: 'Tempo de chegada ≈ na hora',
  infoTitle: 'Como escolher a rede',
  infoBody:
    'Envie pela mesma rede do endereço de destino. A Arbitrum One saca pela ponte para um endereço da Arbitrum; a Hyperliquid envia direto para outra conta Hyperliquid.',
  chooseNetwork: 'Escolher rede',
} satisfies LanguageTables['qel']['networks'];
