import type { MarginSession } from '../session/agentSession';
import { assertSignedIn } from '../session/orderOwner';
import { ensureMarginFor, type MarginNeed } from './ensureMarginFor';
import { noteMarginActivity } from './marginActivity';
import { withMarginLockSoon } from './marginLock';

/** Before the first of several steps: brings the margin that they need to the lane of a market. */
export const bringMargin = (
  { owner, signTypedData }: MarginSession,
  { symbol, side, size, collateral, isLadder }: Omit<MarginNeed, keyof MarginSession>,
): Promise<void> =>
  withMarginLockSoon(owner, async () => {
    assertSignedIn(owner);
    await ensureMarginFor({ owner, signTypedData, symbol, side, size, collateral, isLadder });
    noteMarginActivity();
  });
