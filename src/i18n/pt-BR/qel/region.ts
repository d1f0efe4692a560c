import type { LanguageTables } from '../../languageTables';

export const region = {
  notAvailable: 'Não disponível na sua região.',
  depositNotAvailable:
    'Depósitos não estão disponíveis na sua região. Saques e o fechamento de posições continuam funcionando.',
} satisfies LanguageTables['qel']['region'];
