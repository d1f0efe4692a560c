import type { LanguageTables } from '../../languageTables';

export const quickOrder = {
  amountUsdc: '금액 (USDC)',
  amountCoin: '수량 ({{coin}})',
  priceOffTick: '가격은 호가 단위({{tick}})에 맞아야 합니다.',
  enterPrice: '지정가를 입력하세요.',
  enterAmount: '금액을 입력하세요.',
  marketChanged: '마켓이 바뀌었습니다 — 차트에서 빠른 주문을 다시 여세요.',
  adjustMarginChip: 'M',
  costExplainTitle: '비용',
  costExplainBody:
    '비용은 현재 레버리지로 이 주문에 필요한 증거금으로, 주문 금액을 레버리지로 나눈 값입니다. 포지션이 열려 있는 동안 사용 가능 잔액에서 묶입니다.',
  marketPrice: '시장가',
  tradingPage: '거래 화면',
} satisfies LanguageTables['qel']['quickOrder'];
