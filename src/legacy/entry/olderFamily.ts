import { screenToCome } from './toCome';

/*
 * All that can be opened of the older family, a line each. With the first of them comes the code of
 * all. Whoever builds one puts it in place of its stand-in: `export { X } from '../room/X';`
 */

export { HomeScreen } from '../pages/home/HomeScreen';
export const PortfolioScreen = screenToCome('Portfolio');
export { PositionsScreen } from '../pages/positions/PositionsScreen';
export { MarketListScreen } from '../pages/markets/MarketListScreen';
export { TradersScreen } from '../leaders/ranking/TradersScreen';
export const CopiesScreen = screenToCome('Copies');
export const EarningsScreen = screenToCome('Earnings');
export const PointsScreen = screenToCome('Points');
export { TradeRoom } from '../room/TradeRoom';

// Each sheet gets `OlderSheetProps` beside what it is about.
export { TicketSheet } from '../ticket/order/TicketSheet';
export { ManageSheet } from '../ticket/position/ManageSheet';
export { TraderSheet } from '../leaders/profile/TraderSheet';
export { LeaderTradeSheet } from '../leaders/moves/LeaderTradeSheet';
export { CopySheet } from '../leaders/copying/CopySheet';
export { CopySetupSheet } from '../leaders/copying/CopySetupSheet';
export { ReceiptsSheet } from '../leaders/track/ReceiptsSheet';
