import { useMarginSweep } from '@/execution/margin/useMarginSweep';

/** Takes home the margin that lies idle on builder dexes. */
export function MarginSweeper() {
  useMarginSweep(true);
  return null;
}
