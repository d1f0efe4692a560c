import type { DexAccount } from '../clearinghouse';
import type { UnifiedMarginState } from './unifiedMargin';

/** Further than this the value of positions seldom moves while a payment is confirmed. */
const POSITIONS_MOVE = 0.001;
/** Beside a large position nothing would be left to pay out. */
const MOST_SHARE = 0.1;

/**
 * How much "Max" leaves behind, in USDC: what is available moves with the prices of open positions,
 * and a moment later all of it may be too much.
 * @param openValue of the positions behind it
 */
export const priceReserve = (available: number, openValue = 0): number =>
  Math.min(openValue * POSITIONS_MOVE, available * MOST_SHARE);

/** Of the open positions that move what the account can pay out; isolated ones don't. */
export function openCrossValue({
  balances,
  main,
  byDex,
}: Pick<UnifiedMarginState, 'balances' | 'main' | 'byDex'>): number {
  const valueOf = (account: DexAccount | null) => account?.crossNtlPos ?? 0;
  // One balance stands behind the positions of all dexes there.
  const others = balances.model === 'unified' ? Object.values(byDex) : [];
  return others.reduce((sum, account) => sum + valueOf(account), valueOf(main));
}
