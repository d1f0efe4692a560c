import { toCome } from './toCome';

/** All that can be opened of the older screens, a line each. With the first of them comes the code of all. */

export const HomeScreen = toCome('Home');
export const PortfolioScreen = toCome('Portfolio');
export const PositionsScreen = toCome('Positions');
export const MarketListScreen = toCome('Markets');
export const TradersScreen = toCome('Traders');
export const CopiesScreen = toCome('Copies');
export const EarningsScreen = toCome('Earnings');
export const PointsScreen = toCome('Points');
export const TradeRoom = toCome('Trade room');
