import type { LanguageTables } from '../../languageTables';

export const accountType = {
  title: '계정 유형 안내',
  body: 'Hyperliquid에는 통합 계정이 있습니다. 현물과 무기한이 하나의 USDC 잔액을 함께 쓰므로 서로 이체할 필요가 없습니다. 이 계정을 통합 계정으로 설정할까요? 새 계정에서 한 번만 할 수 있는 선택이며, 현물과 무기한 잔액을 따로 유지할 수도 있습니다.',
  continue: '통합 계정 사용',
  keepSeparate: '잔액 따로 유지',
  switchTitle: '통합 계정으로 전환할까요?',
  switchBody:
    '무기한, 현물, 예치가 하나의 USDC 잔액을 씁니다 — 서로 이체할 필요가 없고 증거금을 모든 마켓에서 공유합니다. Hyperliquid는 모든 계정에 이 방식을 권장합니다. 되돌릴 수 없습니다.',
  switchCta: '전환',
  notNow: '나중에',
} satisfies LanguageTables['qel']['accountType'];
