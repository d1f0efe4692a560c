import type { EarnProgress } from '../action/earnProgress';
import type { EarnFlow } from '../figures/earnFigures';

/** How long a request that is done is shown at most while the ledger doesn't list it. */
export const EARN_PROGRESS_DONE_LINGER_MS = 60_000;
/** The device's clock and the venue's differ. */
const CLOCK_SLACK_MS = 60_000;
const HALF_A_CENT = 0.005;

/** Whether the latest request has a row of its own beside those of the ledger. */
export function progressRowStands(
  progress: EarnProgress | null,
  flows: readonly EarnFlow[],
  now: number,
): boolean {
  if (!progress) return false;
  const { op, amount, status, startedAt, settledAt = startedAt } = progress;
  if (status !== 'done') return true;
  const operation = op === 'subscribe' ? 'supply' : 'withdraw';
  const isListed = flows.some(
    (flow) =>
      flow.operation === operation &&
      flow.time >= startedAt - CLOCK_SLACK_MS &&
      (amount === 'all' || Math.abs(Number(amount) - flow.amount) < HALF_A_CENT),
  );
  return !isListed && now - settledAt < EARN_PROGRESS_DONE_LINGER_MS;
}
