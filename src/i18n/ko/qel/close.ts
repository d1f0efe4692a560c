import type { LanguageTables } from '../../languageTables';

export const close = {
  closedToast: '포지션이 종료되었습니다',
  estimatedPnl: '예상 손익',
  failed: '포지션을 종료하지 못했습니다.',
  limitPlacedToast: '감소 전용 지정가 주문이 접수되었습니다',
  minNotional: '일부 종료는 명목 금액 10 USDC 이상이어야 합니다.',
  reducedToast: '포지션을 {{pct}}% 줄였습니다',
  title: '포지션 종료',
  invalidAmount: '올바른 수량을 입력하세요.',
  invalidPrice: '올바른 가격을 입력하세요.',
  marketPrice: '시장가',
  positionAmount: '포지션 수량',
  price: '가격',
} satisfies LanguageTables['qel']['close'];
