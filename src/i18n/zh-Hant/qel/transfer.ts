import type { LanguageTables } from '../../languageTables';

export const transfer = {
  title: '劃轉',
  perp: '永續',
  invalidAmount: '請輸入有效金額。',
  confirming: '確認中…',
  failed: '劃轉失敗。',
  movedToPerp: '已將 {{amount}} USDC 劃轉到永續帳戶。',
  movedToSpot: '已將 {{amount}} USDC 劃轉到現貨帳戶。',
  close: '關閉',
  from: '從',
  to: '到',
  spot: '現貨',
  coin: '幣種',
  amount: '金額',
  max: '最大',
  available: '可用',
  confirm: '確認',
} satisfies LanguageTables['qel']['transfer'];
