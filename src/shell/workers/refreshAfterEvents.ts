import { api } from '@/core/backend/api';
import { invalidate } from '@/core/cache/queryClient';
import { PORTFOLIO_KEY, queryKeys } from '@/core/cache/queryKeys';

/** A burst of fills is one change. */
const SETTLE_MS = 400;
/** What the backend learns a little later than its answer says. */
const SECOND_LOOK_MS = 3000;
/** The backend writes notifications by its own round. */
const NOTIFICATIONS_MS = 12_000;

export interface RefreshAfterEvents {
  /** The venue has announced a change of the account. */
  noteEvent(): void;
  cancel(): void;
}

/** Has the backend catch up with the venue, and the lists that show it read again. */
export function createRefreshAfterEvents(): RefreshAfterEvents {
  let convergence: ReturnType<typeof setTimeout> | undefined;
  let secondLook: ReturnType<typeof setTimeout> | undefined;
  let notifications: ReturnType<typeof setTimeout> | undefined;
  let run = 0;

  async function converge() {
    const own = run;
    await api.POST('/v1/positions/converge').catch(() => {}); // the lists are read all the same
    if (own !== run) return; // somebody else may be signed in
    invalidate(queryKeys.positions, queryKeys.orders, PORTFOLIO_KEY);
    clearTimeout(secondLook);
    secondLook = setTimeout(
      () => invalidate(queryKeys.positions, queryKeys.orders),
      SECOND_LOOK_MS,
    );
  }

  return {
    noteEvent() {
      clearTimeout(convergence);
      convergence = setTimeout(() => void converge(), SETTLE_MS);
      clearTimeout(notifications);
      notifications = setTimeout(() => invalidate(queryKeys.notifications), NOTIFICATIONS_MS);
    },
    cancel() {
      run += 1;
      [convergence, secondLook, notifications].forEach(clearTimeout);
    },
  };
}
