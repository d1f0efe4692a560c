import type { LanguageTables } from '../../languageTables';

export const transfer = {
  title: 'Transferir',
  perp: 'Perps',
  invalidAmount: 'Informe um valor válido.',
  confirming: 'Confirmando…',
  failed: 'A transferência falhou.',
  movedToPerp: '{{amount}} USDC movidos para Perp.',
  movedToSpot: '{{amount}} USDC movidos para Spot.',
  close: 'Fechar',
  from: 'De',
  to: 'Para',
  spot: 'Spot',
  coin: 'Moeda',
  amount: 'Valor',
  max: 'Máx.',
  available: 'Disponível',
  confirm: 'Confirmar',
} satisfies LanguageTables['qel']['transfer'];
