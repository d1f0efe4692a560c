import type { LanguageTables } from '../../languageTables';

export const orderType = {
  limitIntro: '限价单以您设定的价格或更优价格买入或卖出，可能永远不会成交。',
  illustrationTitle: '图示',
  limitBuyIllustrationLabel: '限价单图示（买入）',
  limitSellIllustrationLabel: '限价单图示（卖出）',
  legendLimitPrice: 'B/C-限价',
  limitBuyText:
    '当前价格（A）跌至限价（C）或更低时，订单成交。限价等于或高于当前价格的买单会立即成交，因此挂单中的买入限价低于当前价格。',
  exampleLabel: '例如：',
  limitBuyExample1:
    '1) 当前价格为 2,400(A)。1,500(C) 的买入限价单，要等价格跌至 <b>1,500(C) 或更低</b>才会成交。',
  limitBuyExample2:
    '2) 当前价格为 2,400(A)。<b>3,000(B)</b> 的买入限价单高于当前价格，因此会在 2,400 附近立即成交。',
  limitSellText:
    '当前价格（A）涨至限价（B）或更高时，订单成交。限价等于或低于当前价格的卖单可能立即成交，因此挂单中的卖出限价高于当前价格。',
  limitSellExample1:
    '1) 当前价格为 2,400 (A)。3,000 (B) 的卖出限价单，要等价格涨至 <b>3,000 (B) 或更高</b>才会成交。',
  limitSellExample2:
    '2) 当前价格为 2,400 (A)。<b>1,500 (C)</b> 的卖出限价单低于当前价格，因此会在 2,400 附近立即成交。',
  marketIntro: '市价单会立即以当前最优市价成交。',
  marketIllustrationLabel: '市价单图示',
  marketText:
    '当前价格为 2,400 (A)。市价单会立即与订单簿对侧以<b>对手价</b>成交，因此成交均价会略高于或略低于 2,400 (A)。',
  marketNoteText: '平均而言，买入可能略高于当前价格成交，卖出则略低。',
  conditionalIntro:
    '条件单在达到触发价时生效。可用于止盈或止损。下单时不检查您的保证金。触发时，如果保证金不足或超过仓位限额，系统会拒绝该订单。',
  conditionalLists: '条件单触发前列在「条件单」下，触发后列在「普通」下。',
  limitIllustrationTitle: '条件限价单图示',
  marketIllustrationTitle: '条件市价单图示',
  legendCurrent: 'A-当前价格',
  legendStop: 'B/C-触发价',
  legendLimit: 'B1/B2/C1/C2-限价',
  limitIllustrationText:
    '当前价格为 2,400 (A)。触发价可以高于它，为 3,000 (B)，也可以低于它，为 1,500 (C)。价格达到触发价时，限价单生效。',
  noteLabel: '注意：',
  limitNote1:
    '1) 无论买入还是卖出，限价都可以低于或高于触发价：<a>触发价 B</a> 可以搭配较低的<b>限价 B1</b> 或较高的<b>限价 B2</b>。',
  limitNote2: '2) 即使先达到限价，在触发价触发之前，限价单也不存在。',
  limitNote3: '3) 达到触发价只会提交限价单，之后按限价单自身的规则执行，并不代表成交。',
  limitNote4: '4) 触发价以标记价格为准。',
  marketIllustrationText:
    '当前价格为 2,400 (A)。触发价可以高于它，为 3,000 (B)，也可以低于它，为 1,500 (C)。价格达到触发价时，市价单生效。',
  marketNote: '触发价以标记价格为准。',
  twapIntro:
    '时间加权平均价格（TWAP）是一段时间内的平均价格。TWAP 委托会将您的交易分散到您选择的时段，使成交均价贴近该时段的平均价格。',
  twapTotalSize: '总数量是您买入或卖出的数量。最低总数量为 100 USDC。所有订单下完后，TWAP 停止。',
  twapTotalTime: '总时长是 TWAP 运行的时间，从 5 分钟到 7 天。',
  twapCostNote: '成本是按您当前杠杆计算的全部数量所需保证金。每下一笔订单，分批占用。',
  twapWhenTitle: '什么时候适合使用 TWAP？',
  twapWhenIntro: '在以下情况下，TWAP 更有利于获得更好的成交价：',
  twapWhenBullet1: ' · 订单数量大于订单簿的可用流动性。',
  twapWhenBullet2: ' · 预计出现高波动，但没有明确的涨跌趋势。',
  twapIllustrationLabel: 'TWAP 图示',
  twapIllustrationCaption: '按固定间隔下单',
  twapOrderN: '订单 {{n}}',
  scaledIntro:
    '分层委托会在一个价格区间内下多笔限价单。它将您的数量拆分为逐笔下单的子订单，以减少对市场的影响。',
  scaledFlat: '均等',
  scaledAscending: '递增',
  scaledDescending: '递减',
  scaledRandom: '随机',
  scaledIllustrationLabel: '分层委托图示（{{name}}）',
  scaledAxisSize: '订单数量',
  scaledAxisPrice: '价格',
  scaledFirstOrder: '第1笔',
  scaledLastOrder: '最后一笔',
  scaledLastOrderFlat: '最后一笔',
  scaledFlatText: '均等：每笔订单数量相同。适合您预计价格会保持在区间内的情况。',
  scaledAscendingText:
    '递增：价格越高，数量越大。最后一笔订单价格最高、数量最大。常用于分批卖出并提高卖出均价。',
  scaledDescendingText:
    '递减：价格越低，数量越大。最后一笔订单价格最低、数量最大。常用于分批买入并降低买入均价。',
  scaledRandomText: '随机：在您输入的浮动范围内随机分配数量，最高10%。',
  sideBuy: '买入',
  sideSell: '卖出',
} satisfies LanguageTables['qel']['orderType'];
