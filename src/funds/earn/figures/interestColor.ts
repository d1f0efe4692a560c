import { qel } from '@/ui/tokens';

/** Of interest, in USDC; null when nothing is known or shown. */
export function interestColor(amount: number | null): string {
  if (amount === null) return qel.sub;
  if (amount === 0) return qel.text;
  return amount > 0 ? qel.up : qel.down;
}
