import type { LanguageTables } from '../../languageTables';

export const quickOrder = {
  amountUsdc: '金額 (USDC)',
  amountCoin: '數量 ({{coin}})',
  priceOffTick: '價格必須是最小跳動點 ({{tick}}) 的整數倍。',
  enterPrice: '請輸入限價。',
  enterAmount: '請輸入金額。',
  marketChanged: '市場已變更——請從圖表重新開啟快速下單。',
  adjustMarginChip: 'M',
  costExplainTitle: '成本',
  costExplainBody:
    '成本是按您當前槓桿計算、該訂單所需的保證金：訂單金額除以槓桿。倉位持有期間，會從您的可用餘額中佔用。',
  marketPrice: '市價',
  tradingPage: '交易頁面',
} satisfies LanguageTables['qel']['quickOrder'];
