import type { LanguageTables } from '../../languageTables';

export const scaledTicket = {
  marketChanged: '마켓이 바뀌었습니다 — 주문을 다시 확인하세요.',
  previewChanged: '미리보기 이후 주문이 바뀌었습니다 — 주문을 다시 확인하세요.',
  placedFallback: '주문 {{total}}개 중 {{placed}}개 접수',
} satisfies LanguageTables['qel']['scaledTicket'];
