import type { LanguageTables } from '../languageTables';

export const common = {
  signOutConfirmTitle: 'Sair da conta?',
  venuePricesPaused: 'Preços pausados',
  back: 'Voltar',
  done: 'Concluído',
  cancel: 'Não',
  tryAgain: 'Tentar de novo',
  connect: 'Conectar',
  signOut: 'Sair',
  testnet: 'Testnet',
  language: 'Idioma',
  viewOnExplorer: 'Ver no explorador',
} satisfies LanguageTables['common'];
