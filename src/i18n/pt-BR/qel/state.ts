import type { LanguageTables } from '../../languageTables';

export const state = {
  oneMoment: 'Um momento…',
  loading: 'Carregando',
  tapToReload: 'Toque para recarregar',
} satisfies LanguageTables['qel']['state'];
