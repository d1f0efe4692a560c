import type { LanguageTables } from '../../languageTables';

export const receipts = {
  filled: 'Executada: {{side}} {{size}} {{base}} @ {{price}}',
  resting: 'Aberta: {{side}} {{size}} {{base}} @ {{price}}',
  filledPaper: 'Executada: {{side}} {{size}} {{base}} @ {{price}} (simulada)',
  conditionalArmedMarket:
    'Condicional ativa: {{side}} {{size}} {{base}} · acionamento {{trigger}} (marcação) · Mercado',
  conditionalArmedLimit:
    'Condicional ativa: {{side}} {{size}} {{base}} · acionamento {{trigger}} (marcação) · Limite {{price}}',
  conditionalFired: 'Condicional acionada: {{side}} {{size}} {{base}} — ordem gerada: {{child}}',
  childFilled: 'executada',
  childFilledSize: 'executada, {{size}} {{base}}',
  childFilledSizePrice: 'executada, {{size}} {{base}} @ {{price}}',
  childFilledPrice: 'executada @ {{price}}',
  childResting: 'aberta a {{price}}',
  childUnknown: 'ainda não aparece — confira Ordens abertas e Posições',
  twapStarted: 'TWAP iniciado: {{side}} {{size}} {{base}} ao longo de {{duration}}',
  twapChecking: 'TWAP ainda não confirmado: {{side}} {{size}} {{base}} ao longo de {{duration}}',
  scaledPlaced:
    'Ordem escalonada criada: {{side}} {{size}} {{base}} em {{orders}} ordens de {{lo}} a {{hi}}',
  buy: 'compra',
  sell: 'venda',
} satisfies LanguageTables['qel']['receipts'];
