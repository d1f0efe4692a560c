import type { SignedCloseOutcome } from '@/execution/closing/submitSignedClose';
import { clamp } from '@/lib/clamp';

/** What is left of a size below this share of it counts as nothing. */
const ROUNDING = 1e-9;

/**
 * By how much a position of this size was reduced, from 1 to 99 percent. Null: nothing remains, and
 * only then may the user read that it is closed.
 * @param asked what the order was for: a fill without a size is one of the whole order
 */
export function reducedPct(
  {
    positionStatus,
    remainingSize,
    totalSz,
  }: Partial<Pick<SignedCloseOutcome, 'positionStatus' | 'remainingSize' | 'totalSz'>>,
  size: number,
  asked = size,
): number | null {
  if (positionStatus === 'closed' || !(size > 0)) return null;
  // Either text may be empty, which is no 0.
  const remaining = remainingSize ? Number(remainingSize) : size - Number(totalSz || asked);
  if (!Number.isFinite(remaining) || remaining <= size * ROUNDING) return null;
  return clamp(Math.round((1 - remaining / size) * 100), 1, 99);
}
