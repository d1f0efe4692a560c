export const orderType = {
  limitIntro: 'A limit order buys or sells at the price you set or better. It may never execute.',
  illustrationTitle: 'Illustration',
  limitBuyIllustrationLabel: 'Limit order illustration (Buy)',
  limitSellIllustrationLabel: 'Limit order illustration (Sell)',
  legendLimitPrice: 'B/C-Limit Price',
  limitBuyText:
    'The order executes once the current price (A) falls to the limit price (C) or below. A buy limit at or above the current price fills at once, so a resting buy limit sits below the current price.',
  exampleLabel: 'For example:',
  limitBuyExample1:
    '1) The current price is 2,400(A). A buy limit at 1,500(C) does not fill until the price falls to <b>1,500(C) or below</b>.',
  limitBuyExample2:
    '2) The current price is 2,400(A). A buy limit at <b>3,000(B)</b> is above the current price, so it fills at once near 2,400.',
  limitSellText:
    'The order executes once the current price (A) rises to the limit price (B) or above. A sell limit at or below the current price may fill at once, so a resting sell limit sits above the current price.',
  limitSellExample1:
    '1) The current price is 2,400 (A). A sell limit at 3,000 (B) does not fill until the price rises to <b>3,000 (B) or above</b>.',
  limitSellExample2:
    '2) The current price is 2,400 (A). A sell limit at <b>1,500 (C)</b> is below the current price, so it fills at once near 2,400.',
  marketIntro: 'Market order is immediately matched to the best available market price.',
  marketIllustrationLabel: 'Market order illustration',
  marketText:
    'The current price is 2,400 (A). A market order fills at once against the other side of the book, at the <b>rival price</b>, so its average price lands a little above or below 2,400 (A).',
  marketNoteText:
    'On average, a buy may fill a little above the current price and a sell a little below it.',
  conditionalIntro:
    'A conditional order activates when the trigger price is reached. Use it to take profit or to stop a loss. Your margin is not checked when you place it. When it triggers, the system rejects it if it fails the margin check or exceeds the position limit.',
  conditionalLists:
    'Conditional orders are listed under Conditional until they trigger, then under Basic.',
  limitIllustrationTitle: 'Conditional Limit Illustration',
  marketIllustrationTitle: 'Conditional Market Illustration',
  legendCurrent: 'A-Current Price',
  legendStop: 'B/C-Stop Price',
  legendLimit: 'B1/B2/C1/C2-Limit Price',
  limitIllustrationText:
    'The current price is 2,400 (A). The stop price can be above it at 3,000 (B) or below it at 1,500 (C). When the price reaches the stop price, the limit order activates.',
  noteLabel: 'Note:',
  limitNote1:
    '1) For buys and sells alike, the limit price may be below or above the stop price: <a>stop price B</a> can go with the lower <b>limit price B1</b> or the higher <b>limit price B2</b>.',
  limitNote2:
    '2) The limit order does not exist until the stop price triggers it, even if the limit price is reached first.',
  limitNote3:
    '3) Reaching the stop price only submits the limit order, which then follows its own rules. It does not mean a fill.',
  limitNote4: '4) The Stop Price is the Mark Price.',
  marketIllustrationText:
    'The current price is 2,400 (A). The stop price can be above it at 3,000 (B) or below it at 1,500 (C). When the price reaches the stop price, a market order activates.',
  marketNote: 'The Stop Price is the Mark Price.',
  twapIntro:
    'A time-weighted average price (TWAP) is the average price over a period of time. A TWAP order spreads your trade over the period you choose, so that its average price tracks the average of that period.',
  twapTotalSize:
    'Total size is what you buy or sell. The minimum total size is 100 USDC. The TWAP stops when all its orders are placed.',
  twapTotalTime: 'Total time is how long the TWAP runs, from 5 minutes to 7 days.',
  twapCostNote:
    'Cost is the margin for the whole size at your current leverage. It is taken slice by slice, as each order is placed.',
  twapWhenTitle: 'When is the best time to use TWAP?',
  twapWhenIntro: 'TWAP is favoured to provide a better execution price in the following scenarios:',
  twapWhenBullet1: ' · Order size larger than available liquidity on the order book.',
  twapWhenBullet2:
    ' · Anticipation of high price volatility period with no clear up or downward trend.',
  twapIllustrationLabel: 'TWAP illustration',
  twapIllustrationCaption: 'Orders are placed at regular intervals',
  twapOrderN: 'Order {{n}}',
  scaledIntro:
    'A scaled order places several limit orders across a price range. It splits your amount into suborders, placed one by one, to move the market less.',
  scaledFlat: 'Flat',
  scaledAscending: 'Ascending',
  scaledDescending: 'Descending',
  scaledRandom: 'Random',
  scaledIllustrationLabel: 'Scaled order illustration ({{name}})',
  scaledAxisSize: 'Order Size',
  scaledAxisPrice: 'Price',
  scaledFirstOrder: '1st order',
  scaledLastOrder: 'Last order',
  scaledLastOrderFlat: 'last order',
  scaledFlatText:
    'Flat: every order gets the same size. It suits a price that you expect to stay within the range.',
  scaledAscendingText:
    'Ascending: sizes grow as the price rises. The last order has the highest price and the largest size. Often used to spread sells and raise their average price.',
  scaledDescendingText:
    'Descending: sizes grow as the price falls. The last order has the lowest price and the largest size. Often used to spread buys and lower their average price.',
  scaledRandomText: 'Random: sizes are drawn at random within the variance you enter, up to 10%.',
  sideBuy: 'Buy',
  sideSell: 'Sell',
} as const;
