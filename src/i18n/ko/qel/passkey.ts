import type { LanguageTables } from '../../languageTables';

export const passkey = {
  offerTitle: '계정을 안전하게 지키세요',
  offerBody:
    '패스키를 두 번째 인증 수단으로 추가하세요. 출금과 외부 송금에 Face ID나 지문과 함께 필요합니다.',
  add: '패스키 추가',
  adding: '추가하는 중…',
  addFailed:
    '패스키를 추가하지 못했습니다. 바뀐 것은 없습니다 — 다시 시도하거나 나중에 계정 › 보안에서 추가하세요.',
  added: '패스키를 추가했습니다',
  removed: '패스키를 삭제했습니다',
  removing: '삭제 중…',
  title: '2단계 인증: 패스키',
  stateNone: '설정 안 됨',
  remove: '패스키 삭제',
  removeConfirmTitle: '이 패스키를 삭제할까요?',
  removeConfirmBody: '앞으로 출금과 외부 송금에는 기기의 Face ID나 암호를 사용합니다.',
  unavailable: '이 기기에서는 패스키를 사용할 수 없습니다.',
  changeFailed: '패스키를 변경하지 못했습니다. 바뀐 것은 없습니다.',
  removeWithoutTitle: '패스키를 사용할 수 없음',
  removeWithoutBody: '패스키 없이 삭제할까요? 출금이 24시간 동안 중지됩니다.',
  removeWithoutConfirm: '삭제하고 출금 중지',
  holdNotRecorded: '출금 중지를 기록하지 못해 패스키를 그대로 두었습니다. 다시 시도하세요.',
  notNow: '나중에',
  stateAdded: '추가됨',
  cancel: '취소',
} satisfies LanguageTables['qel']['passkey'];
