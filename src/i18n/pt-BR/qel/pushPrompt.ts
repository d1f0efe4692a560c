import type { LanguageTables } from '../../languageTables';

export const pushPrompt = {
  title: 'Notificações',
  body: 'Receba um alerta quando uma ordem for executada, uma posição chegar perto da liquidação ou um depósito chegar — seu celular vai perguntar a seguir.',
  depositTitle: 'Quer saber quando chegar?',
  depositBody:
    'O Vorlo avisa quando seu depósito chega, quando uma ordem é executada e quando uma posição está perto da liquidação.',
  continue: 'Continuar',
  notNow: 'Agora não',
  notifyMe: 'Me avise',
} satisfies LanguageTables['qel']['pushPrompt'];
