import { gainColor } from '@/ui/changeColor';
import { qel } from '@/ui/tokens';

/** Of interest, in USDC; null when nothing is known or shown. */
export const interestColor = (amount: number | null): string =>
  amount === null ? qel.sub : gainColor(amount);
