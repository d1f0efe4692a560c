import { groupedDecimal } from '@/lib/groupedDecimal';

/** What is no number stays as it is. */
export function fmtWithdrawAmount(amount: string | number): string {
  const value = Number(amount);
  return Number.isFinite(value) ? groupedDecimal(value, 6, 0) : String(amount);
}
