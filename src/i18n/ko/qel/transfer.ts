import type { LanguageTables } from '../../languageTables';

export const transfer = {
  title: '이체',
  perp: '무기한',
  invalidAmount: '올바른 금액을 입력하세요.',
  confirming: '확인 중…',
  failed: '이체에 실패했습니다.',
  movedToPerp: '{{amount}} USDC를 무기한 계정으로 이체했습니다.',
  movedToSpot: '{{amount}} USDC를 현물 계정으로 이체했습니다.',
  close: '닫기',
  from: '보내는 곳',
  to: '받는 곳',
  spot: '현물',
  coin: '코인',
  amount: '금액',
  max: '최대',
  available: '사용 가능',
  confirm: '확인',
} satisfies LanguageTables['qel']['transfer'];
