import { createLastKnown } from '@/portfolio/lastKnown';
import type { AccountSpotFigures } from './accountSpot';
import { accountTotal } from './accountTotal';
import type { AccountLive } from './useAccountLive';

/** What a person owns here, in USDC. */
export interface HeroTotal {
  total: number | null;
  /** It rests on something old, or is itself from before: it must not look live. */
  held: boolean;
}

const totals = createLastKnown<number>();

export const forgetHeroTotals = totals.forget;

/**
 * While the total cannot be told, the last one stays.
 * @param earn USDC that is lent; null while it is not known
 */
export function heroTotal(
  { snapshot, held, equity }: Pick<AccountLive, 'snapshot' | 'held' | 'equity'>,
  spot: AccountSpotFigures,
  earn: number | null,
): HeroTotal {
  if (!snapshot) return { total: null, held: false };
  const now = accountTotal(equity, {
    spotCoins: spot.coinsValue,
    earn,
    separateBalances: snapshot.model === 'standard',
    spotUsdc: spot.spotUsdc,
  });
  const total = totals.keep(snapshot.wallet, now);
  return { total, held: total !== null && (now === null || held || spot.held || spot.failed) };
}
