import type { paths } from '@contract/backend';
import { Calls } from '../server/calls';
import { addAccountCalls } from './account';
import { addDepositCalls } from './deposits';
import { addMarketCalls } from './markets';
import { addNotificationCalls } from './notifications';
import { addOrderCalls } from './orders';
import { addPositionCalls } from './positions';
import { addPriceAlertCalls } from './priceAlerts';
import { addReferralCalls } from './referrals';
import { addRelayCalls } from './relays';
import { addReleaseCalls } from './releaseNotes';
import { addReportCalls } from './reports';
import { addStopCalls } from './stops';
import { addWatchlistCalls } from './watchlist';
import { addWithdrawalCalls } from './withdrawals';

export function createBackendCalls(): Calls<paths> {
  const calls = new Calls<paths>();
  addAccountCalls(calls);
  addMarketCalls(calls);
  addPositionCalls(calls);
  addOrderCalls(calls);
  addStopCalls(calls);
  addRelayCalls(calls);
  addDepositCalls(calls);
  addWithdrawalCalls(calls);
  addWatchlistCalls(calls);
  addNotificationCalls(calls);
  addPriceAlertCalls(calls);
  addReferralCalls(calls);
  addReleaseCalls(calls);
  addReportCalls(calls);
  return calls;
}
