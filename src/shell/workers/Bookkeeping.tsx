import { useFirstHandle } from '@/auth/profile/useFirstHandle';
import { useRestoreDurableIntents } from '@/execution/order/useRestoreDurableIntents';
import { useFiatOnrampResume } from '@/funds/onramp/purchase/useFiatOnrampResume';
import { useWithdrawRecordDrain } from '@/funds/withdraw/sending/submission/useWithdrawRecordDrain';
import { useWatchlistSync } from '@/markets/watchlist/useWatchlistSync';
import { useStopsLeftOpen } from '@/positions/sheets/stops/useStopsLeftOpen';
import { useUnifiedAccountPrompt } from '@/spot/unified/useUnifiedAccountPrompt';
import { useReplacedOrders } from '@/trade/editOrder/useReplacedOrders';
import { useUnfilledStops } from './useUnfilledStops';

/** Finishes what earlier runs of the app have left open for this user. */
export function Bookkeeping() {
  useRestoreDurableIntents();
  useStopsLeftOpen();
  useUnfilledStops();
  useReplacedOrders();
  useWithdrawRecordDrain();
  useFiatOnrampResume();
  useWatchlistSync();
  useFirstHandle();
  useUnifiedAccountPrompt();
  return null;
}
