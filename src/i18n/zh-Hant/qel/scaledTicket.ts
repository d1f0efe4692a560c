import type { LanguageTables } from '../../languageTables';

export const scaledTicket = {
  marketChanged: '市場已變更——請重新核對訂單。',
  previewChanged: '預覽後訂單已變更——請重新核對訂單。',
  placedFallback: '已下單 {{placed}}/{{total}} 筆',
} satisfies LanguageTables['qel']['scaledTicket'];
