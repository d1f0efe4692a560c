import { sureSleep } from '@/core/timers/sureSleep';
import { ONRAMP_POLL_DELAYS_MS } from '@/funds/onramp/orders/pollDelays';
import { fetchOnrampOrderStatus, type OnrampOrderStatus } from './onrampSession';

interface PollOptions {
  delaysMs?: readonly number[];
  sleep?: (ms: number) => Promise<unknown>;
  signal?: AbortSignal;
}

const SETTLED: readonly string[] = ['delivered', 'failed', 'refunded', 'held'];

/** Looks at a purchase until nothing more happens by itself, or nobody waits. Never fails. */
export async function pollOnrampDelivered(
  orderId: string,
  { delaysMs = ONRAMP_POLL_DELAYS_MS, sleep = sureSleep, signal }: PollOptions = {},
): Promise<OnrampOrderStatus> {
  let last: OnrampOrderStatus = { status: 'pending', deliveredUsdc: null };
  for (let reads = 0; !signal?.aborted; reads++) {
    last = (await fetchOnrampOrderStatus(orderId)) ?? last;
    const delayMs = delaysMs[reads];
    if (SETTLED.includes(last.status) || delayMs === undefined || signal?.aborted) break;
    await sleep(delayMs);
  }
  return last;
}
