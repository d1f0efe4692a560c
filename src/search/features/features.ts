/** What the app can do, and what people may call it. */
export const FEATURES = [
  {
    id: 'fund',
    title: 'search.featFundTitle',
    hint: 'search.featFundHint',
    icon: 'add-circle-outline',
    keywords: words('deposit, add funds, wallet address, top up, fund, 充值, 入金'),
    route: '/qassets?action=fund',
  },
  {
    id: 'withdraw',
    title: 'assets.withdraw',
    hint: 'search.featWithdrawHint',
    icon: 'arrow-up-circle-outline',
    keywords: words('withdraw, withdrawal, cashout, send, send usdc, 提现, 提币, 出金'),
    route: '/qwithdraw',
  },
  {
    id: 'assets',
    title: 'search.featAssetsTitle',
    hint: 'search.featAssetsHint',
    icon: 'wallet-outline',
    keywords: words(
      'assets, wallet, balance, portfolio, overview, funds, usdc, equity, 资产, 钱包, 余额',
    ),
    route: '/qassets',
  },
  {
    id: 'futures',
    title: 'search.featFuturesTitle',
    hint: 'search.featFuturesHint',
    icon: 'trending-up-outline',
    keywords: words(
      'trade, futures, perp, perpetual, long, short, leverage, order, buy, sell, positions, ' +
        'open orders, orders, pnl, close position, tp, sl, stop loss, take profit, 合约, 永续, ' +
        '做多, 做空, 杠杆, 交易, 买入, 卖出, 持仓, 当前委托, 委托, 平仓, 止盈, 止损',
    ),
    route: '/qfutures',
  },
  {
    id: 'markets',
    title: 'search.featMarketsTitle',
    hint: 'search.featMarketsHint',
    icon: 'bar-chart-outline',
    keywords: words(
      'markets, prices, coins, pairs, list, crypto, 行情, 价格, 币种, 市场, 加密货币',
    ),
    route: '/qmarkets',
  },
  {
    id: 'favorites',
    title: 'search.featFavoritesTitle',
    hint: 'search.featFavoritesHint',
    icon: 'star-outline',
    keywords: words('favorites, favourites, watchlist, starred, star, 自选, 收藏, 关注'),
    route: '/qmarkets?tab=favorites',
  },
  {
    id: 'stocks',
    title: 'search.featStocksTitle',
    hint: 'search.featStocksHint',
    icon: 'business-outline',
    keywords: words('stocks, equities, shares, etf, etfs, xyz, tradfi, 股票, 美股'),
    route: '/qmarkets?tab=stocks',
  },
  {
    id: 'commodities',
    title: 'markets.catCommodities',
    hint: 'search.featCommoditiesHint',
    icon: 'cube-outline',
    keywords: words(
      'commodities, commodity, gold, silver, oil, metals, energy, ' +
        '大宗商品, 黄金, 白银, 原油, 金属',
    ),
    route: '/qmarkets?tab=commodities',
  },
  {
    id: 'indices',
    title: 'markets.catIndices',
    hint: 'search.featIndicesHint',
    icon: 'pulse-outline',
    keywords: words('indices, index, stock index, 指数, 股指'),
    route: '/qmarkets?tab=indices',
  },
  {
    id: 'fx',
    title: 'search.featFxTitle',
    hint: 'search.featFxHint',
    icon: 'swap-horizontal-outline',
    keywords: words(
      'fx, forex, currency, currencies, currency pairs, euro, pound, yen, eur, gbp, jpy, ' +
        '外汇, 货币, 货币对, 欧元, 英镑, 日元',
    ),
    route: '/qmarkets?tab=fx',
  },
  {
    id: 'alerts',
    title: 'alerts.title',
    hint: 'search.featAlertsHint',
    icon: 'alarm-outline',
    keywords: words('alerts, alert, price alert, price alerts, 价格提醒, 提醒, 预警'),
    route: '/qalerts',
  },
  {
    id: 'notifications',
    title: 'search.featNotificationsTitle',
    hint: 'search.featNotificationsHint',
    icon: 'notifications-outline',
    keywords: words('notifications, push, messages, inbox, 通知, 消息'),
    route: '/notifications',
  },
  {
    id: 'referral',
    title: 'search.featReferralTitle',
    hint: 'search.featReferralHint',
    icon: 'gift-outline',
    keywords: words(
      'referral, refer, invite, invite friends, affiliate, code, commission, earn fees, ' +
        '邀请好友, 邀请, 返佣, 推荐',
    ),
    route: '/qelreferral',
  },
  {
    id: 'account',
    title: 'search.featAccountTitle',
    hint: 'search.featAccountHint',
    icon: 'person-circle-outline',
    keywords: words(
      'account, settings, profile, security, log out, logout, sign out, email, language, ' +
        '账户, 设置, 安全, 退出登录, 语言',
    ),
    route: '/account',
  },
] as const;

export type SearchFeature = (typeof FEATURES)[number];

/** Each may be several words itself. */
function words(list: string): readonly string[] {
  return list.split(', ');
}
