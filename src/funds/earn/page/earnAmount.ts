import type { QelKey } from '@/i18n/keys';
import { parseDecimalInput } from '@/lib/priceFormat';

/** Sums of floats differ in digits that nobody sees. */
const NOISE = 1e-9;

/** What the user has typed, and why it cannot be sent; neither for an empty box. */
export interface EarnAmount {
  amount: number | null;
  problem: QelKey | null;
}

/** @param maximum in USDC; null while it is not known */
export function earnAmount(typed: string, maximum: number | null): EarnAmount {
  if (typed.trim() === '') return { amount: null, problem: null };
  const amount = parseDecimalInput(typed);
  if (amount === null) return { amount: null, problem: 'sheets.invalidAmount' };
  if (amount <= 0) return { amount: null, problem: 'sheets.amountNonZero' };
  if (maximum === null) return { amount: null, problem: null };
  return amount > maximum + NOISE
    ? { amount: null, problem: 'earn.overMax' }
    : { amount, problem: null };
}
