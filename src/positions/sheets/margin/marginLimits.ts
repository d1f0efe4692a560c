import { floorCents, routedAddMax } from '@/execution/margin/marginPlan';
import type { UnifiedMarginState } from '@/venue/account/balances/unifiedMargin';
import type { PositionCardFigures } from '../../card/positionCard';

/** Kept back, so that the venue does not refuse the last cent. In USDC. */
const REMOVE_MAX_EPSILON_USD = 0.01;

type AccountReads = Pick<UnifiedMarginState, 'ready' | 'main' | 'byDex' | 'balances'>;

/** In USDC: the most that may leave the margin of an isolated position. */
export function isolatedRemoveMax({
  margin,
  notional,
  leverage,
}: Pick<PositionCardFigures, 'margin' | 'notional' | 'leverage'>): number {
  const needed = notional > 0 ? notional / Math.max(1, leverage || 1) : 0;
  return floorCents(margin - needed - REMOVE_MAX_EPSILON_USD) / 100;
}

/** In USDC: the most that may be added to it. To a builder dex the main one can send money. */
export function isolatedAddMax(dex: string | null, account: AccountReads): number {
  const { ready, main, byDex, balances } = account;
  if (balances.model !== 'standard') return balances.available ?? 0;
  if (dex === null) return main?.withdrawable ?? 0;
  const lane = byDex[dex];
  if (!lane) return 0;
  return ready && main ? routedAddMax(lane.withdrawable, main.withdrawable) : lane.withdrawable;
}
