import type { LanguageTables } from '../../languageTables';

export const orderType = {
  limitIntro:
    '지정가 주문은 지정한 가격 또는 더 좋은 가격에 매수하거나 매도합니다. 체결되지 않을 수도 있습니다.',
  illustrationTitle: '그림',
  limitBuyIllustrationLabel: '지정가 주문 그림 (매수)',
  limitSellIllustrationLabel: '지정가 주문 그림 (매도)',
  legendLimitPrice: 'B/C-지정가',
  limitBuyText:
    '현재 가격(A)이 지정가(C) 이하로 내려가면 체결됩니다. 현재 가격 이상의 매수 지정가는 바로 체결되므로, 대기하는 매수 지정가는 현재 가격보다 낮습니다.',
  exampleLabel: '예:',
  limitBuyExample1:
    '1) 현재 가격은 2,400(A)입니다. 1,500(C)에 낸 매수 지정가는 가격이 <b>1,500(C) 이하</b>로 내려갈 때까지 체결되지 않습니다.',
  limitBuyExample2:
    '2) 현재 가격은 2,400(A)입니다. <b>3,000(B)</b>에 낸 매수 지정가는 현재 가격보다 높아 2,400 부근에서 바로 체결됩니다.',
  limitSellText:
    '현재 가격(A)이 지정가(B) 이상으로 올라가면 체결됩니다. 현재 가격 이하의 매도 지정가는 바로 체결될 수 있으므로, 대기하는 매도 지정가는 현재 가격보다 높습니다.',
  limitSellExample1:
    '1) 현재 가격은 2,400 (A)입니다. 3,000 (B)에 낸 매도 지정가는 가격이 <b>3,000 (B) 이상</b>으로 올라갈 때까지 체결되지 않습니다.',
  limitSellExample2:
    '2) 현재 가격은 2,400 (A)입니다. <b>1,500 (C)</b>에 낸 매도 지정가는 현재 가격보다 낮아 2,400 부근에서 바로 체결됩니다.',
  marketIntro: '시장가 주문은 시장에서 가장 좋은 가격에 바로 체결됩니다.',
  marketIllustrationLabel: '시장가 주문 그림',
  marketText:
    '현재 가격은 2,400 (A)입니다. 시장가 주문은 호가창 반대편의 <b>상대 호가</b>에 바로 체결되므로 평균 체결가가 2,400 (A)보다 조금 높거나 낮습니다.',
  marketNoteText: '평균적으로 매수는 현재 가격보다 조금 높게, 매도는 조금 낮게 체결될 수 있습니다.',
  conditionalIntro:
    '조건부 주문은 발동 가격에 도달하면 활성화됩니다. 이익을 확정하거나 손실을 막는 데 사용하세요. 주문할 때는 증거금을 확인하지 않습니다. 발동될 때 증거금이 부족하거나 포지션 한도를 넘으면 시스템이 주문을 거부합니다.',
  conditionalLists: '조건부 주문은 발동될 때까지 조건부에, 그 뒤에는 일반에 표시됩니다.',
  limitIllustrationTitle: '조건부 지정가 그림',
  marketIllustrationTitle: '조건부 시장가 그림',
  legendCurrent: 'A-현재 가격',
  legendStop: 'B/C-발동가',
  legendLimit: 'B1/B2/C1/C2-지정가',
  limitIllustrationText:
    '현재 가격은 2,400 (A)입니다. 발동가는 그보다 높은 3,000 (B) 또는 낮은 1,500 (C)일 수 있습니다. 가격이 발동가에 도달하면 지정가 주문이 활성화됩니다.',
  noteLabel: '참고:',
  limitNote1:
    '1) 매수와 매도 모두 지정가는 발동가보다 낮거나 높을 수 있습니다. <a>발동가 B</a>에는 더 낮은 <b>지정가 B1</b>이나 더 높은 <b>지정가 B2</b>를 쓸 수 있습니다.',
  limitNote2:
    '2) 지정가에 먼저 도달하더라도 발동가가 발동시키기 전에는 지정가 주문이 생기지 않습니다.',
  limitNote3:
    '3) 발동가에 도달하면 지정가 주문이 제출될 뿐이며, 그 뒤에는 지정가 주문의 규칙을 따릅니다. 체결되었다는 뜻이 아닙니다.',
  limitNote4: '4) 발동가는 마크 가격 기준입니다.',
  marketIllustrationText:
    '현재 가격은 2,400 (A)입니다. 발동가는 그보다 높은 3,000 (B) 또는 낮은 1,500 (C)일 수 있습니다. 가격이 발동가에 도달하면 시장가 주문이 활성화됩니다.',
  marketNote: '발동가는 마크 가격 기준입니다.',
  twapIntro:
    '시간 가중 평균 가격(TWAP)은 일정 기간의 평균 가격입니다. TWAP 주문은 거래를 선택한 기간에 나누어, 평균 체결가가 그 기간의 평균을 따라가게 합니다.',
  twapTotalSize:
    '총수량은 매수하거나 매도할 양입니다. 최소 총수량은 100 USDC입니다. 모든 주문이 접수되면 TWAP이 끝납니다.',
  twapTotalTime: '총 시간은 TWAP이 진행되는 시간으로, 5분에서 7일까지입니다.',
  twapCostNote:
    '비용은 현재 레버리지로 전체 수량에 필요한 증거금입니다. 주문이 접수될 때마다 나누어 사용됩니다.',
  twapWhenTitle: 'TWAP은 언제 쓰면 좋을까요?',
  twapWhenIntro: '다음과 같은 경우 TWAP으로 더 좋은 체결가를 얻을 수 있습니다:',
  twapWhenBullet1: ' · 주문 수량이 호가창의 유동성보다 클 때.',
  twapWhenBullet2: ' · 뚜렷한 상승이나 하락 추세 없이 큰 변동성이 예상될 때.',
  twapIllustrationLabel: 'TWAP 그림',
  twapIllustrationCaption: '주문이 일정한 간격으로 접수됩니다',
  twapOrderN: '주문 {{n}}',
  scaledIntro:
    '분할 주문은 가격 범위에 걸쳐 지정가 주문 여러 개를 접수합니다. 시장에 주는 영향을 줄이도록 수량을 작은 주문으로 나누어 하나씩 접수합니다.',
  scaledFlat: '균등',
  scaledAscending: '증가',
  scaledDescending: '감소',
  scaledRandom: '무작위',
  scaledIllustrationLabel: '분할 주문 그림 ({{name}})',
  scaledAxisSize: '주문 수량',
  scaledAxisPrice: '가격',
  scaledFirstOrder: '첫 주문',
  scaledLastOrder: '마지막 주문',
  scaledLastOrderFlat: '마지막 주문',
  scaledFlatText:
    '균등: 모든 주문의 수량이 같습니다. 가격이 범위 안에 머물 것으로 예상할 때 알맞습니다.',
  scaledAscendingText:
    '증가: 가격이 높아질수록 수량이 커집니다. 마지막 주문의 가격이 가장 높고 수량도 가장 큽니다. 매도를 나누어 평균 가격을 높일 때 주로 씁니다.',
  scaledDescendingText:
    '감소: 가격이 낮아질수록 수량이 커집니다. 마지막 주문의 가격이 가장 낮고 수량은 가장 큽니다. 매수를 나누어 평균 가격을 낮출 때 주로 씁니다.',
  scaledRandomText: '무작위: 입력한 변동 폭(최대 10%) 안에서 수량을 무작위로 정합니다.',
  sideBuy: '매수',
  sideSell: '매도',
} satisfies LanguageTables['qel']['orderType'];
