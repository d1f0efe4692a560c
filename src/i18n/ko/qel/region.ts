import type { LanguageTables } from '../../languageTables';

export const region = {
  notAvailable: '거주 지역에서는 사용할 수 없습니다.',
  depositNotAvailable: '거주 지역에서는 입금할 수 없습니다. 출금과 포지션 종료는 계속 가능합니다.',
} satisfies LanguageTables['qel']['region'];
