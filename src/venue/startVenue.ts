import { attempt } from '@/core/attempt';
import { appState } from '@/platform/appState';
import { createAppStateForFeeds } from './appStateForFeeds';
import { connection } from './connection/connection';
import { keepSpentWeight } from './connection/spentWeight';
import { market } from './market';
import { onOrderSurface } from './screen/orderSurfaces';

/**
 * A boot step: from here on the venue's feeds follow the app to the background and back, and the
 * kind of account is read again when the user is about to trade.
 */
export function startVenue(): void {
  void keepSpentWeight(connection);
  const followAppState = createAppStateForFeeds(market);
  appState.subscribe((active) => {
    followAppState(active);
    if (active) attempt(async () => (await userAccount()).resumeReads());
  });
  onOrderSurface(() => attempt(async () => (await userAccount()).noteOrderSurface()));
}

/** Comes with the first page behind the sign-in. */
const userAccount = async () => (await import('./userAccount')).userAccount;
