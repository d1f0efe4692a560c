import type { LanguageTables } from '../../languageTables';

export const accountType = {
  title: '帳戶類型更新',
  body: 'Hyperliquid 提供統一帳戶：現貨和永續共用一個 USDC 餘額，無需互相劃轉。將此帳戶設為統一帳戶？新帳戶只能選擇一次——您也可以保留獨立的現貨和永續餘額。',
  continue: '使用統一帳戶',
  keepSeparate: '保留獨立餘額',
  switchTitle: '切換到統一帳戶？',
  switchBody:
    '永續、現貨和賺幣共用一個 USDC 餘額——無需互相劃轉，保證金在所有市場共享。Hyperliquid 建議所有帳戶使用。此操作無法撤回。',
  switchCta: '切換',
  notNow: '暫不',
} satisfies LanguageTables['qel']['accountType'];
