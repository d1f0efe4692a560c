/*
 * All that can be opened of the older family, a line each. With the first of them comes the code of
 * all.
 */

export { HomeScreen } from '../pages/home/HomeScreen';
export { PortfolioScreen } from '../pages/own/PortfolioScreen';
export { PositionsScreen } from '../pages/positions/PositionsScreen';
export { MarketListScreen } from '../pages/markets/MarketListScreen';
export { TradersScreen } from '../leaders/ranking/TradersScreen';
export { CopiesScreen } from '../pages/own/CopiesScreen';
export { EarningsScreen } from '../pages/own/EarningsScreen';
export { PointsScreen } from '../pages/own/PointsScreen';
export { TradeRoom } from '../room/TradeRoom';

// Each sheet gets `OlderSheetProps` beside what it is about.
export { TicketSheet } from '../ticket/order/TicketSheet';
export { ManageSheet } from '../ticket/position/ManageSheet';
export { TraderSheet } from '../leaders/profile/TraderSheet';
export { LeaderTradeSheet } from '../leaders/moves/LeaderTradeSheet';
export { CopySheet } from '../leaders/copying/CopySheet';
export { CopySetupSheet } from '../leaders/copying/CopySetupSheet';
export { ReceiptsSheet } from '../leaders/track/ReceiptsSheet';
