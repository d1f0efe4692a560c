import { fmtNum } from '@/lib/numberFormat';
import { qel } from '@/ui/tokens';

/** A closing profit, or loss, in USDC. */
export const fmtRealized = (pnl: number, decimals: number): string =>
  `${pnl < 0 ? '-' : ''}${fmtNum(Math.abs(pnl), decimals)} USDC`;

export function realizedColor(pnl: number): string {
  if (pnl === 0) return qel.text;
  return pnl > 0 ? qel.up : qel.down;
}
