import type { OrderRoad } from '@/execution/posting/orderRoad';
import { isSameSession, type OrderOwner } from '@/execution/session/orderOwner';
import { SPOT_TRANSFER_RESOLVE_INTERVAL_MS } from './spotTransferLedger';

/**
 * Asks the venue again and again for as long as the window, or until it tells. A question that fails
 * is asked again too. Nobody asks for somebody who has signed out.
 */
export async function askUntilKnown<Known>(
  owner: OrderOwner,
  road: Pick<OrderRoad, 'now' | 'wait'>,
  windowMs: number,
  ask: () => Promise<Known | 'unknown'>,
): Promise<Known | 'unknown'> {
  const startedAt = road.now();
  for (let waitedMs = 0; ; waitedMs += SPOT_TRANSFER_RESOLVE_INTERVAL_MS) {
    const answer = await ask().catch(() => 'unknown' as const);
    // The phone's clock may be set back meanwhile.
    const isOver = waitedMs >= windowMs || road.now() - startedAt >= windowMs;
    if (answer !== 'unknown' || isOver || !isSameSession(owner)) return answer;
    await road.wait(SPOT_TRANSFER_RESOLVE_INTERVAL_MS);
  }
}
