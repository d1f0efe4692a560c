import { invalidate } from '@/core/cache/queryClient';
import { PORTFOLIO_KEY, queryKeys } from '@/core/cache/queryKeys';
import { errors } from '@/i18n/en/qel/errors';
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
  if (hasCorruptMarginRecord(surface)) throw new Error(errors.marginChangeBeforeOrder);
  if (!getPendingMarginAdjust(surface)) return;
  await withExclusiveIntentSurface(owner, surface, 'margin adjustment', () =>
    resolvePendingMarginAdjust(surface, owner.generation),
  ).catch((error: unknown) => {
    throw error instanceof MarginAdjustUnverifiedError
      ? new Error(errors.marginChangeBeforeOrder, { cause: error })
      : error;
  });
  assertSignedIn(owner);
  dropDexAccountSnapshot(owner.wallet, dexOf(symbol) ?? '');
  invalidate(queryKeys.positions, PORTFOLIO_KEY);
}
