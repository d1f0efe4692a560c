import { USDC_TOKEN_INDEX } from '@/lib/venueCoin';
import type { SpotMarket } from '@/spot/pairs/spotMarkets';
import type { SpotBalance } from '@/venue/account/balances/spotBalances';

/** Below this worth a holding counts as small. */
export const SMALL_SPOT_BALANCE_USDC = 1;

/** A token of the spot wallet. For the eye: what is signed comes from the balance's own texts. */
export interface SpotHolding {
  /** The token's index; 0 is USDC. */
  token: number;
  coin: string;
  total: number;
  /** The part that resting orders keep. */
  hold: number;
  available: number;
  /** What it cost, in USDC. */
  entryNtl: number;
  /** These are null for USDC. */
  costPrice: number | null;
  /** These are null for a token without a pair in USDC, too. */
  markPx: number | null;
  unrealized: number | null;
  pairIndex: number | null;
  /** Null without a pair. */
  usdcValue: number | null;
}

/** What is worth most comes first; tokens of unknown worth follow. */
export const deriveSpotHoldings = (
  balances: readonly SpotBalance[],
  marketOf: ReadonlyMap<number, SpotMarket>,
): SpotHolding[] =>
  balances
    .map((balance) => holdingOf(balance, marketOf.get(balance.token)))
    .sort(
      (one, other) =>
        Number(one.usdcValue === null) - Number(other.usdcValue === null) ||
        (other.usdcValue ?? 0) - (one.usdcValue ?? 0) ||
        one.token - other.token,
    );

function holdingOf(balance: SpotBalance, market: SpotMarket | undefined): SpotHolding {
  const { token, coin, total, hold, entryNtl } = balance;
  const held = { token, coin, total, hold, available: total - hold, entryNtl };
  const unpriced = { costPrice: null, markPx: null, unrealized: null, pairIndex: null };
  if (token === USDC_TOKEN_INDEX) return { ...held, ...unpriced, usdcValue: total };
  if (!market) return { ...held, ...unpriced, usdcValue: null };
  const usdcValue = total * market.markPx;
  return {
    ...held,
    costPrice: total > 0 ? entryNtl / total : null,
    markPx: market.markPx,
    unrealized: usdcValue - entryNtl,
    pairIndex: market.index,
    usdcValue,
  };
}

/** In percent of what it cost; null for what was not bought. */
export function spotHoldingPnlPct({
  unrealized,
  entryNtl,
}: Pick<SpotHolding, 'unrealized' | 'entryNtl'>): number | null {
  if (unrealized === null || !Number.isFinite(unrealized) || !(entryNtl > 0)) return null;
  return (unrealized / entryNtl) * 100;
}

/** What is held. A token of unknown worth is never small. */
export const visibleSpotHoldings = (
  holdings: readonly SpotHolding[],
  isSmallHidden: boolean,
): SpotHolding[] =>
  holdings.filter(({ total, usdcValue }) => {
    const isSmall =
      usdcValue !== null && Number.isFinite(usdcValue) && usdcValue < SMALL_SPOT_BALANCE_USDC;
    return total > 0 && !(isSmallHidden && isSmall);
  });
