import type { paths } from '@contract/backend';
import { Calls } from '../server/calls';
import { addAccountCalls } from './account';
import { addDepositCalls } from './deposits';
import { addMarketCalls } from './markets';
import { addNotificationCalls } from './notifications';
import { addOrderCalls } from './orders';
import { addPositionCalls } from './positions';
import { addRelayCalls } from './relays';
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
  addReportCalls(calls);
  return calls;
}
