import { truncateUsdc } from '@/lib/usdcAmount';
import { USDC_TOKEN_INDEX } from '@/lib/venueCoin';
import type { UnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';

/**
 * What a user can lend; null while it is not known. The venue lends from Spot: where that is kept
 * apart, the app brings there from Perps what is missing.
 */
export function lendableUsdc({
  balances,
  main,
  account,
}: Pick<UnifiedMargin, 'balances' | 'main' | 'account'>): number | null {
  const free = balances.model === 'unified' ? balances.available : main?.withdrawable;
  if (typeof free !== 'number') return null;
  const spot = account?.spotRows?.find(({ token }) => token === USDC_TOKEN_INDEX);
  if (balances.model !== 'standard' || !spot) return Math.max(0, free);
  // Whole cents are brought: two halves of one would be asked for and not be there.
  return Number((inCents(free) + inCents(spot.total - spot.hold)).toFixed(2));
}

const inCents = (usdc: number): number => Number(truncateUsdc(Math.max(0, usdc), 2));
