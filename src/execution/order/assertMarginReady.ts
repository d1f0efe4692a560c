import type { SignedOrderParams } from '@/signing/actions/orderParams';
import { bringMargin } from '../margin/bringMargin';
import { assertMarginCovers } from '../margin/freeMargin';
import { settlePendingMarginAdjustForOpen } from '../marginAdjust/settleMarginAdjust';
import type { MarginSession } from '../session/agentSession';

/**
 * For a flow that gives something up for its order: brings the margin of an opening order to its
 * market, and throws when there is too little.
 */
export async function assertMarginReady(
  order: SignedOrderParams,
  session: MarginSession,
): Promise<void> {
  const { owner } = session;
  await settlePendingMarginAdjustForOpen(owner, order.symbol);
  await bringMargin(session, order);
  await assertMarginCovers(owner.wallet, order);
}
