import type { LanguageTables } from '../languageTables';

export const common = {
  signOutConfirmTitle: '로그아웃할까요?',
  venuePricesPaused: '가격 일시 중지',
  back: '뒤로',
  done: '완료',
  cancel: '아니요',
  tryAgain: '다시 시도',
  connect: '연결',
  signOut: '로그아웃',
  testnet: '테스트넷',
  language: '언어',
  viewOnExplorer: '블록 탐색기에서 보기',
} satisfies LanguageTables['common'];
