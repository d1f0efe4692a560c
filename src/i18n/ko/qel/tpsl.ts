import type { LanguageTables } from '../../languageTables';

export const tpsl = {
  arming: '설정 중…',
  beyondLiqBody:
    '이 손절가는 예상 청산가이거나 그 너머에 있어 실행되지 않을 수 있습니다. 그래도 설정할까요?',
  confirmRemoveSl: '손절이 비어 있습니다 — 확인하면 이 포지션에 설정된 손절이 삭제됩니다.',
  confirmRemoveTp: '익절이 비어 있습니다 — 확인하면 이 포지션에 설정된 익절이 삭제됩니다.',
  entryPriceUsdc: '진입가 (USDC)',
  estLiqPriceUsdc: '예상 청산가 (USDC)',
  failed: 'TP/SL을 설정하지 못했습니다.',
  noLongerArmed: '이 포지션에 설정했던 주문이 더 이상 없습니다: {{stop}} {{px}}.',
  neverFilled:
    '{{coin}} 포지션이 아직 열려 있고, 설정한 주문은 더 이상 없습니다: {{stop}} {{px}}. 발동되었지만 모두 체결되지 못했습니다 — 포지션을 종료하거나 TP/SL에서 다시 설정하세요.',
  neverReplaced:
    '{{coin}} 포지션에 설정한 주문이 없습니다: {{stop}} {{px}}. 대신 설정된 것도 없습니다 — TP/SL에서 다시 설정하세요.',
  markPriceUsdc: '마크 가격 (USDC)',
  pnl: '손익',
  removeTpsl: 'TP/SL 삭제',
  removing: '삭제 중…',
  slNearLiqWarning:
    '시장이 급변할 때 손절 발동 가격이 청산가에 가까우면 주문이 실행되지 않을 수 있습니다.',
  slTrigger: '손절 발동가',
  title: 'TP/SL',
  tpTrigger: '익절 발동가',
  triggerShouldBeHigher: '발동 가격은 마크 가격보다 높아야 합니다.',
  triggerShouldBeLower: '발동 가격은 마크 가격보다 낮아야 합니다.',
  unmanagedTriggers:
    '이 포지션에는 여기서 보여줄 수 없는 발동 주문이 설정되어 있습니다. TP/SL을 수정하기 전에 미체결 주문에서 먼저 관리하세요.',
  invalidPrice: '올바른 발동 가격을 입력하세요.',
  invalidPnl: '올바른 손익 금액을 입력하세요.',
  pnlUnitTitle: '손익 단위',
  pnlUnitUsdc: 'USDC',
  pnlUnitPct: '%',
  positionPreviewTp:
    '<b>마크 가격</b> {{px}} 도달 시 시장가 익절 주문이 발동되어 이 포지션을{{share}} 종료합니다. 예상 손익: {{pnl}} USDC.',
  positionPreviewSl:
    '<b>마크 가격</b> {{px}} 도달 시 시장가 손절 주문이 발동되어 이 포지션을{{share}} 종료합니다. 예상 손익: {{pnl}} USDC.',
  previewTpLimit:
    '<b>마크 가격</b> {{px}} 도달 시 {{px}} 지정가 익절 주문이 발동되어 이 포지션을{{share}} 종료합니다. 예상 손익: {{pnl}} USDC.',
  previewSlLimit:
    '<b>마크 가격</b> {{px}} 도달 시 {{px}} 지정가 손절 주문이 발동되어 이 포지션을{{share}} 종료합니다. 예상 손익: {{pnl}} USDC.',
  amount: '수량',
  armAnyway: '그래도 설정',
  limitOrder: '지정가 주문',
  long: '롱',
  mark: '마크',
  perp: '무기한',
  positionAmount: '포지션 수량',
  short: '숏',
  stopLoss: '손절',
  symbol: '종목',
  takeProfit: '익절',
} satisfies LanguageTables['qel']['tpsl'];
