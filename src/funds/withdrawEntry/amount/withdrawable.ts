import type { UnifiedMarginState } from '@/venue/account/balances/unifiedMargin';

export interface Withdrawable {
  /** Null while it is not known. */
  usdc: number | null;
  /** The last read failed. */
  isStale: boolean;
  /** Waiting helps: a portfolio account never has this figure. */
  isAwaited: boolean;
  /** Builder dexes hold money too, which has to come to the main one first. */
  hasBuilderFunds: boolean;
}

type Account = Pick<UnifiedMarginState, 'main' | 'byDex' | 'lanes' | 'error' | 'balances'>;

/** What can leave the account: from a standard one only what lies on the main dex. */
export function withdrawableOf({ main, byDex, lanes, error, balances }: Account): Withdrawable {
  const { model, available, stale, provisional } = balances;
  const isStandard = model === 'standard';
  const usdc = isStandard ? (main?.withdrawable ?? null) : available;
  return {
    usdc,
    isStale: isStandard ? (lanes['']?.error ?? error) : stale || provisional,
    isAwaited: usdc === null && model !== 'portfolio',
    hasBuilderFunds:
      isStandard && Object.values(byDex).some(({ accountValue }) => accountValue > 0),
  };
}
