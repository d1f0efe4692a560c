import type { LanguageTables } from '../../languageTables';

export const orderType = {
  limitIntro: '限價單以您設定的價格或更優價格買入或賣出，可能永遠不會成交。',
  illustrationTitle: '圖示',
  limitBuyIllustrationLabel: '限價單圖示（買入）',
  limitSellIllustrationLabel: '限價單圖示（賣出）',
  legendLimitPrice: 'B/C-限價',
  limitBuyText:
    '當前價格（A）跌至限價（C）或更低時，訂單成交。限價等於或高於當前價格的買單會立即成交，因此掛單中的買入限價低於當前價格。',
  exampleLabel: '例如：',
  limitBuyExample1:
    '1) 當前價格為 2,400(A)。1,500(C) 的買入限價單，要等價格跌至 <b>1,500(C) 或更低</b>才會成交。',
  limitBuyExample2:
    '2) 當前價格為 2,400(A)。<b>3,000(B)</b> 的買入限價單高於當前價格，因此會在 2,400 附近立即成交。',
  limitSellText:
    '當前價格（A）漲至限價（B）或更高時，訂單成交。限價等於或低於當前價格的賣單可能立即成交，因此掛單中的賣出限價高於當前價格。',
  limitSellExample1:
    '1) 當前價格為 2,400 (A)。3,000 (B) 的賣出限價單，要等價格漲至 <b>3,000 (B) 或更高</b>才會成交。',
  limitSellExample2:
    '2) 當前價格為 2,400 (A)。<b>1,500 (C)</b> 的賣出限價單低於當前價格，因此會在 2,400 附近立即成交。',
  marketIntro: '市價單會立即以當前最優市價成交。',
  marketIllustrationLabel: '市價單圖示',
  marketText:
    '當前價格為 2,400 (A)。市價單會立即與訂單簿對側以<b>對手價</b>成交，因此成交均價會略高於或略低於 2,400 (A)。',
  marketNoteText: '平均而言，買入可能略高於當前價格成交，賣出則略低。',
  conditionalIntro:
    '條件單在達到觸發價時生效。可用於止盈或止損。下單時不檢查您的保證金。觸發時，如果保證金不足或超過倉位限額，系統會拒絕該訂單。',
  conditionalLists: '條件單觸發前列在「條件單」下，觸發後列在「普通」下。',
  limitIllustrationTitle: '條件限價單圖示',
  marketIllustrationTitle: '條件市價單圖示',
  legendCurrent: 'A-當前價格',
  legendStop: 'B/C-觸發價',
  legendLimit: 'B1/B2/C1/C2-限價',
  limitIllustrationText:
    '當前價格為 2,400 (A)。觸發價可以高於它，為 3,000 (B)，也可以低於它，為 1,500 (C)。價格達到觸發價時，限價單生效。',
  noteLabel: '注意：',
  limitNote1:
    '1) 無論買入還是賣出，限價都可以低於或高於觸發價：<a>觸發價 B</a> 可以搭配較低的<b>限價 B1</b> 或較高的<b>限價 B2</b>。',
  limitNote2: '2) 即使先達到限價，在觸發價觸發之前，限價單也不存在。',
  limitNote3: '3) 達到觸發價只會提交限價單，之後按限價單自身的規則執行，並不代表成交。',
  limitNote4: '4) 觸發價以標記價格為準。',
  marketIllustrationText:
    '當前價格為 2,400 (A)。觸發價可以高於它，為 3,000 (B)，也可以低於它，為 1,500 (C)。價格達到觸發價時，市價單生效。',
  marketNote: '觸發價以標記價格為準。',
  twapIntro:
    '時間加權平均價格（TWAP）是一段時間內的平均價格。TWAP 委託會將您的交易分散到您選擇的時段，使成交均價貼近該時段的平均價格。',
  twapTotalSize: '總數量是您買入或賣出的數量。最低總數量為 100 USDC。所有訂單下完後，TWAP 停止。',
  twapTotalTime: '總時長是 TWAP 執行的時間，從 5 分鐘到 7 天。',
  twapCostNote: '成本是按您當前槓桿計算的全部數量所需保證金。每下一筆訂單，分批佔用。',
  twapWhenTitle: '什麼時候適合使用 TWAP？',
  twapWhenIntro: '在以下情況下，TWAP 更有利於獲得更好的成交價：',
  twapWhenBullet1: ' · 訂單數量大於訂單簿的可用流動性。',
  twapWhenBullet2: ' · 預計出現高波動，但沒有明確的漲跌趨勢。',
  twapIllustrationLabel: 'TWAP 圖示',
  twapIllustrationCaption: '按固定間隔下單',
  twapOrderN: '訂單 {{n}}',
  scaledIntro:
    '分層委託會在一個價格區間內下多筆限價單。它將您的數量拆分為逐筆下單的子訂單，以減少對市場的影響。',
  scaledFlat: '均等',
  scaledAscending: '遞增',
  scaledDescending: '遞減',
  scaledRandom: '隨機',
  scaledIllustrationLabel: '分層委託圖示（{{name}}）',
  scaledAxisSize: '訂單數量',
  scaledAxisPrice: '價格',
  scaledFirstOrder: '第1筆',
  scaledLastOrder: '最後一筆',
  scaledLastOrderFlat: '最後一筆',
  scaledFlatText: '均等：每筆訂單數量相同。適合您預計價格會保持在區間內的情況。',
  scaledAscendingText:
    '遞增：價格越高，數量越大。最後一筆訂單價格最高、數量最大。常用於分批賣出並提高賣出均價。',
  scaledDescendingText:
    '遞減：價格越低，數量越大。最後一筆訂單價格最低、數量最大。常用於分批買入並降低買入均價。',
  scaledRandomText: '隨機：在您輸入的浮動範圍內隨機分配數量，最高10%。',
  sideBuy: '買入',
  sideSell: '賣出',
} satisfies LanguageTables['qel']['orderType'];
