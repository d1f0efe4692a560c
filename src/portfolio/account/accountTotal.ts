import { USDC_TOKEN_INDEX } from '@/lib/venueCoin';
import type { SpotHolding } from '@/spot/holdings/spotHoldings';

interface TotalParts {
  /** What the coins beside USDC are worth. */
  spotCoins: number | null;
  /** What is lent, with its interest. */
  earn: number | null;
  /** Spot USDC is not part of the equity. */
  separateBalances: boolean;
  spotUsdc: number | null;
}

/** All in USDC. Null while a part of it is not known: a total without it would be wrong. */
export function accountTotal(
  equity: number | null,
  { spotCoins, earn, separateBalances, spotUsdc }: TotalParts,
): number | null {
  const parts = [equity, spotCoins, earn, separateBalances ? spotUsdc : 0];
  return parts.reduce((sum, part) => (sum === null || part === null ? null : sum + part), 0);
}

/** Null when a coin that can be sold has no price. What has no market counts nothing. */
export function spotCoinsValue(
  holdings: readonly SpotHolding[],
  usdcToken = USDC_TOKEN_INDEX,
): number | null {
  let sum = 0;
  for (const { token, total, pairIndex, markPx, usdcValue } of holdings) {
    if (token === usdcToken || !(total > 0) || pairIndex === null) continue;
    if (!markPx || usdcValue === null || !Number.isFinite(usdcValue)) return null;
    sum += usdcValue;
  }
  return sum;
}
