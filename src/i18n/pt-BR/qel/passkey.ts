import type { LanguageTables } from '../../languageTables';

export const passkey = {
  offerTitle: 'Proteja sua conta',
  offerBody:
    'Adicione uma chave de acesso como segundo fator: saques e envios vão exigi-la, com Face ID ou impressão digital.',
  add: 'Adicionar chave de acesso',
  adding: 'Adicionando…',
  addFailed:
    'Não foi possível adicionar uma chave de acesso. Nada mudou — tente de novo, ou depois em Conta › Segurança.',
  added: 'Chave de acesso adicionada',
  removed: 'Chave de acesso removida',
  removing: 'Removendo…',
  title: 'Dois fatores: chave de acesso',
  stateNone: 'Não configurada',
  remove: 'Remover chave de acesso',
  removeConfirmTitle: 'Remover esta chave de acesso?',
  removeConfirmBody: 'Saques e envios vão usar o Face ID ou a senha do aparelho no lugar dela.',
  unavailable: 'Chaves de acesso não estão disponíveis neste aparelho.',
  changeFailed: 'Não foi possível alterar sua chave de acesso. Nada mudou.',
  removeWithoutTitle: 'Chave de acesso indisponível',
  removeWithoutBody: 'Remover sem a chave de acesso? Os saques ficarão pausados por 24 horas.',
  removeWithoutConfirm: 'Remover e pausar saques',
  holdNotRecorded:
    'Não foi possível registrar a pausa dos saques, por isso sua chave de acesso foi mantida. Tente de novo.',
  notNow: 'Agora não',
  stateAdded: 'Adicionada',
  cancel: 'Cancelar',
} satisfies LanguageTables['qel']['passkey'];
