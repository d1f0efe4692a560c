import { registerAuthBoundaryResetter } from '@/core/boundaryResetters';
import { queryClient } from '@/core/cache/queryClient';
import { repeatFailed } from '@/core/cache/rereadUntilAnswered';
import { onReloadTap } from '@/core/reloadTaps';
import { appState } from '@/platform/appState';
import { createAppStateForFeeds } from './appStateForFeeds';
import { connection } from './connection/connection';
import { keepSpentWeight } from './connection/spentWeight';
import { market } from './market';
import { onOrderSurface } from './screen/orderSurfaces';
import { userAccount } from './userAccount';

/**
 * A boot step: from here on the venue's feeds follow the app to the background and back, and the
 * kind of account is read again when the user is about to trade.
 */
export function startVenue(): void {
  void keepSpentWeight(connection);
  connection.onVenueBack(() => repeatFailed(queryClient));
  onReloadTap(connection.lookNow);
  let followAppState: ReturnType<typeof createAppStateForFeeds> | undefined;
  appState.subscribe((active) => {
    followAppState ??= createAppStateForFeeds(market);
    followAppState(active);
    if (active) userAccount.resumeReads();
  });
  onOrderSurface(() => userAccount.noteOrderSurface());
  registerAuthBoundaryResetter(() => userAccount.forget());
}
