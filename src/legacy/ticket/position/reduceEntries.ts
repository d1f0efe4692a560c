import { clamp } from '@/lib/clamp';
import { parseDecimalInput } from '@/lib/priceFormat';

/** What stands in the boxes by which a part of a position is closed. */
export interface ReduceEntries {
  type: 'market' | 'limit';
  /** Of the position, up to 1; null while none is chosen. */
  fraction: number | null;
  /** In USDC. */
  custom: string;
  limitPx: string;
}

export const NEW_REDUCE: ReduceEntries = {
  type: 'market',
  fraction: null,
  custom: '',
  limitPx: '',
};

/** The least that the venue sells at market, in USD. */
export const MIN_REDUCE_USD = 10;
/** A share that is nearer to that of a chip is the chip's. */
const CHIP_TOLERANCE = 0.005;

export const withShare = (
  entries: ReduceEntries,
  share: number,
  notional: number,
): ReduceEntries => ({
  ...entries,
  fraction: clamp(share, 0, 1),
  custom: share > 0 && notional > 0 ? (notional * share).toFixed(0) : '',
});

/** The text stays as it was typed. */
export function withCustom(
  entries: ReduceEntries,
  custom: string,
  notional: number,
): ReduceEntries {
  const value = parseDecimalInput(custom) ?? 0;
  const fraction = notional > 0 && value > 0 ? clamp(value / notional, 0, 1) : null;
  return { ...entries, custom, fraction };
}

export const isShareChosen = ({ fraction }: ReduceEntries, share: number): boolean =>
  fraction !== null && Math.abs(fraction - share) < CHIP_TOLERANCE;

export const isReduceTooSmall = (
  { type, fraction }: ReduceEntries,
  { size, mark }: { size: number; mark: number },
): boolean => type === 'market' && fraction !== null && size * fraction * mark < MIN_REDUCE_USD;
