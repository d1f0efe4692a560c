import type { LanguageTables } from '../../languageTables';

export const receipts = {
  filled: '체결: {{side}} {{size}} {{base}} @ {{price}}',
  resting: '대기: {{side}} {{size}} {{base}} @ {{price}}',
  filledPaper: '체결: {{side}} {{size}} {{base}} @ {{price}} (모의)',
  conditionalArmedMarket:
    '조건부 주문 설정: {{side}} {{size}} {{base}} · 발동 {{trigger}} (마크) · 시장가',
  conditionalArmedLimit:
    '조건부 주문 설정: {{side}} {{size}} {{base}} · 발동 {{trigger}} (마크) · 지정가 {{price}}',
  conditionalFired: '조건부 주문 발동: {{side}} {{size}} {{base}} — 후속 주문: {{child}}',
  childFilled: '체결됨',
  childFilledSize: '{{size}} {{base}} 체결됨',
  childFilledSizePrice: '{{size}} {{base}} 체결됨 @ {{price}}',
  childFilledPrice: '체결됨 @ {{price}}',
  childResting: '{{price}} 가격에 대기 중',
  childUnknown: '아직 보이지 않음 — 미체결 주문과 포지션을 확인하세요',
  twapStarted: 'TWAP 시작: {{side}} {{size}} {{base}}, {{duration}} 동안',
  twapChecking: 'TWAP 미확인: {{side}} {{size}} {{base}}, {{duration}} 동안',
  scaledPlaced: '분할 주문 접수: {{side}} {{size}} {{base}}, 주문 {{orders}}개, {{lo}} – {{hi}}',
  buy: '매수',
  sell: '매도',
} satisfies LanguageTables['qel']['receipts'];
