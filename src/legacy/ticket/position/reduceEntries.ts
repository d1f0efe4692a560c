import { parseDecimalInput } from '@/lib/priceFormat';

/** What was chosen in the boxes by which a part of a position is closed. */
export interface ReduceEntries {
  type: 'market' | 'limit';
  /** Of the position, up to 1. Null: the typed amount counts. */
  share: number | null;
  /** In USDC. */
  typed: string;
  limitPx: string;
}

export const NEW_REDUCE: ReduceEntries = { type: 'market', share: null, typed: '', limitPx: '' };

/** The least that the venue sells at market, in USD. */
export const MIN_REDUCE_USD = 10;
/** A share that is nearer to that of a chip is the chip's. */
const CHIP_TOLERANCE = 0.005;

interface ReducePart {
  /** Of the position, up to 1; null while none is chosen. */
  fraction: number | null;
  /** The same in USDC, as the box has it. */
  amount: string;
}

/** What was not chosen follows the position, which may change while the boxes are open. */
export function reducePart({ share, typed }: ReduceEntries, notional: number): ReducePart {
  if (share !== null) {
    return { fraction: share, amount: notional > 0 ? (notional * share).toFixed(0) : '' };
  }
  const value = parseDecimalInput(typed) ?? 0;
  const fraction = notional > 0 && value > 0 ? value / notional : null;
  // Of an amount that was all of it, a price that has risen since must leave no crumb.
  return { fraction: fraction && (fraction > 1 - CHIP_TOLERANCE ? 1 : fraction), amount: typed };
}

export const isShareChosen = ({ fraction }: ReducePart, share: number): boolean =>
  fraction !== null && Math.abs(fraction - share) < CHIP_TOLERANCE;

export const isReduceTooSmall = (
  { fraction }: ReducePart,
  { size, mark }: { size: number; mark: number },
): boolean => fraction !== null && size * fraction * mark < MIN_REDUCE_USD;
