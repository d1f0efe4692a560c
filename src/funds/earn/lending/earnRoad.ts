import { orderRoad, type OrderRoad } from '@/execution/posting/orderRoad';
import { fetchSpotUsdcBalance, resolveAccountMode, walkLedgerUpdates } from '@/venue/userAccount';

/** What lending needs of the outside. It is handed in, so that a test can be any of it. */
export interface EarnRoad extends Omit<OrderRoad, 'ask'> {
  walkLedger: typeof walkLedgerUpdates;
  accountMode: typeof resolveAccountMode;
  spotUsdc: typeof fetchSpotUsdcBalance;
}

export const earnRoad: EarnRoad = {
  ...orderRoad,
  walkLedger: walkLedgerUpdates,
  accountMode: resolveAccountMode,
  spotUsdc: fetchSpotUsdcBalance,
};
