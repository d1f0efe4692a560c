import type { LanguageTables } from '../../languageTables';

export const scaledTicket = {
  marketChanged: '市场已变更——请重新核对订单。',
  previewChanged: '预览后订单已变更——请重新核对订单。',
  placedFallback: '已下单 {{placed}}/{{total}} 笔',
} satisfies LanguageTables['qel']['scaledTicket'];
