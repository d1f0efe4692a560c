import { invalidate } from '@/core/cache/queryClient';
import { PORTFOLIO_KEY, queryKeys } from '@/core/cache/queryKeys';
import { dexOf } from '@/lib/venueCoin';
import { dropDexAccountSnapshot } from '@/venue/userAccount';
import { marginIntentSurface, withExclusiveIntentSurface } from '../intents/intentSurface';
import { assertSignedIn, type OrderOwner } from '../session/orderOwner';
import { MarginAdjustUnverifiedError } from './marginAdjust';
import {
  getPendingMarginAdjust,
  hasCorruptMarginRecord,
  hydratePendingMarginAdjusts,
} from './pendingMarginAdjusts';
import { resolvePendingMarginAdjust } from './resolvePendingMarginAdjust';

const MARGIN_ADJUST_PENDING_MSG =
  'An earlier margin adjustment for this market may still apply — verifying with the venue. The order was not submitted; try again to re-check. Closing or reducing a position is never blocked.';

/**
 * Makes sure that no unfinished change of isolated margin can still reach the market of an opening
 * order.
 */
export async function settlePendingMarginAdjustForOpen(
  owner: OrderOwner,
  symbol: string,
): Promise<void> {
  const surface = marginIntentSurface(symbol);
  await hydratePendingMarginAdjusts(owner.wallet).catch((cause: unknown) => {
    throw new Error(
      "Couldn't verify there is no unfinished margin adjustment for this market — please try again.",
      { cause },
    );
  });
  assertSignedIn(owner);
  if (hasCorruptMarginRecord(surface)) throw new Error(MARGIN_ADJUST_PENDING_MSG);
  if (!getPendingMarginAdjust(surface)) return;
  await withExclusiveIntentSurface(owner, surface, 'margin adjustment', () =>
    resolvePendingMarginAdjust(surface, owner.generation),
  ).catch((error: unknown) => {
    throw error instanceof MarginAdjustUnverifiedError
      ? new Error(MARGIN_ADJUST_PENDING_MSG, { cause: error })
      : error;
  });
  assertSignedIn(owner);
  dropDexAccountSnapshot(owner.wallet, dexOf(symbol) ?? '');
  invalidate(queryKeys.positions, PORTFOLIO_KEY);
}
