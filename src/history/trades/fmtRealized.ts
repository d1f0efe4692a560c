import { fmtNum } from '@/lib/numberFormat';

/** A closing profit, or loss, in USDC. */
export const fmtRealized = (pnl: number, decimals: number): string =>
  `${pnl < 0 ? '-' : ''}${fmtNum(Math.abs(pnl), decimals)} USDC`;
