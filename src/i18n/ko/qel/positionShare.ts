import type { LanguageTables } from '../../languageTables';

export const positionShare = {
  cardStyle: '카드 스타일 {{n}}/{{total}}',
  futuresWordmark: 'PERPS',
  open: '손익 카드 공유',
  pnl: '손익',
  pnlAndRoi: '손익 및 수익률',
  referralCode: '추천 코드 {{code}}',
  roi: '수익률',
  shareTextBoth:
    '{{pair}} 무기한 {{side}} {{lev}}x · 손익 {{pnl}} USDC · 수익률 {{roi}} · 진입 {{entry}} · 현재 {{last}} — {{url}}',
  shareTextPnl:
    '{{pair}} 무기한 {{side}} {{lev}}x · 손익 {{pnl}} USDC · 진입 {{entry}} · 현재 {{last}} — {{url}}',
  shareTextRoi:
    '{{pair}} 무기한 {{side}} {{lev}}x · 수익률 {{roi}} · 진입 {{entry}} · 현재 {{last}} — {{url}}',
  x: 'X',
  spotWordmark: 'SPOT',
  shareTextSpotPnl:
    '{{pair}} 현물 · 보유 {{total}} {{base}} · 손익 {{pnl}} USDC · 매입가 {{entry}} · 현재 {{last}} — {{url}}',
  shareTextSpotRoi:
    '{{pair}} 현물 · 보유 {{total}} {{base}} · 수익률 {{roi}} · 매입가 {{entry}} · 현재 {{last}} — {{url}}',
  shareTextSpotBoth:
    '{{pair}} 현물 · 보유 {{total}} {{base}} · 손익 {{pnl}} USDC · 수익률 {{roi}} · 매입가 {{entry}} · 현재 {{last}} — {{url}}',
  shareTextClosedPnl:
    '{{pair}} 무기한 {{sideLev}} · 종료 · 손익 {{pnl}} USDC · 진입 {{entry}} · 평균 종료가 {{close}} — {{url}}',
  shareTextClosedRoi:
    '{{pair}} 무기한 {{sideLev}} · 종료 · 수익률 {{roi}} · 진입 {{entry}} · 평균 종료가 {{close}} — {{url}}',
  shareTextClosedBoth:
    '{{pair}} 무기한 {{sideLev}} · 종료 · 손익 {{pnl}} USDC · 수익률 {{roi}} · 진입 {{entry}} · 평균 종료가 {{close}} — {{url}}',
  copied: '복사됨',
  copy: '복사',
  entryPrice: '진입가',
  lastPrice: '현재가',
  perpetual: '무기한',
  save: '저장',
  selectInformation: '표시할 정보',
  telegram: 'Telegram',
  more: '더 보기',
  holding: '보유량',
  averageClosePrice: '평균 종료가',
} satisfies LanguageTables['qel']['positionShare'];
