import type { LanguageTables } from '../../languageTables';

export const crash = {
  title: 'Algo deu errado',
  body: 'O erro foi informado a nós. Tente de novo ou reinicie o app.',
  restart: 'Reiniciar app',
  tryAgain: 'Tentar de novo',
} satisfies LanguageTables['qel']['crash'];
