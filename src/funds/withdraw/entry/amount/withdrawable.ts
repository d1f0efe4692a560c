import { MIN_MARGIN_MOVE_USDC } from '@/execution/margin/marginPlan';
import { HL_TRANSFER_MIN_USDC } from '@/funds/networks/withdrawTerms';
import { USDC_TOKEN_INDEX } from '@/lib/venueCoin';
import { openCrossValue, priceReserve } from '@/venue/account/balances/priceReserve';
import type { UnifiedMarginState } from '@/venue/account/balances/unifiedMargin';
import { hasNoFigures } from '@/venue/account/mode/accountMode';

export interface Withdrawable {
  /** Null while it is not known. */
  usdc: number | null;
  /** What "Max" leaves of it. */
  reserve: number;
  /** The last read failed. */
  isStale: boolean;
  /** Waiting helps: a portfolio account never has this figure. */
  isAwaited: boolean;
  /** It is part of the one balance for all. */
  isUnified: boolean;
  // Money that has to come to the main dex first.
  hasBuilderFunds: boolean;
  hasSpotFunds: boolean;
}

type Account = Pick<
  UnifiedMarginState,
  'main' | 'byDex' | 'lanes' | 'error' | 'balances' | 'account'
>;

/** What can leave the account: from a standard one only what lies on the main dex. */
export function withdrawableOf(account: Account): Withdrawable {
  const { main, byDex, lanes, error, balances, account: snapshot } = account;
  const { model, available, stale, provisional } = balances;
  const isStandard = model === 'standard';
  const usdc = isStandard ? (main?.withdrawable ?? null) : available;
  const spot = snapshot?.spotRows?.find(({ token }) => token === USDC_TOKEN_INDEX);
  return {
    usdc,
    reserve: priceReserve(usdc ?? 0, openCrossValue(account)),
    isStale: isStandard ? (lanes['']?.error ?? error) : stale || provisional,
    isUnified: model === 'unified',
    isAwaited: usdc === null && !hasNoFigures(model),
    // Less never leaves its dex: parts of a cent stay behind there.
    hasBuilderFunds:
      isStandard &&
      Object.values(byDex).some(({ accountValue }) => accountValue >= MIN_MARGIN_MOVE_USDC),
    // Less could not be withdrawn from there either.
    hasSpotFunds: isStandard && !!spot && spot.total - spot.hold >= HL_TRANSFER_MIN_USDC,
  };
}
