import { returnMargin } from '@/execution/margin/returnMargin';
import { useMarginSweep } from '@/execution/margin/useMarginSweep';
import { useMarginTurns } from '@/execution/margin/useMarginTurns';

/** As long as nothing was brought, a turn costs nothing. */
const RETURN_EVERY_MS = 15_000;

/** Takes home the margin that lies idle on builder dexes, and what orders have left there. */
export function MarginSweeper() {
  useMarginSweep(true);
  useMarginTurns(returnMargin, true, RETURN_EVERY_MS);
  return null;
}
