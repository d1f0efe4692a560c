import { MARGIN_ROUTE_PREP_DEADLINE_MS } from '@/core/timers/deadlines';
import { withPreparationDeadline, type PreparationContext } from '@/core/timers/preparation';
import { errors } from '@/i18n/en/qel/errors';
import { dexOf, hlCoin } from '@/lib/venueCoin';
import type { DexAccount } from '@/venue/account/clearinghouse';
import { fetchDexAccountWithPosition } from '@/venue/userAccount';
import type { MarginSession } from '../session/agentSession';
import { balanceOrRefusal, laneRoutingAllowed, readLane } from './laneReads';
import { accountShowsMove } from './laneShowsMove';
import { withMarginMoved } from './marginMoved';
import {
  centsOf,
  floorCents,
  laneTransferShortfall,
  leverageMarginShortfall,
  usdcText,
  type LaneMove,
} from './marginPlan';
import { moveOntoLane, signMoves } from './moveOntoLane';
import { assertNoUnresolvedMove } from './unresolvedMoves';

/*
 * Margin for a change of an open position on a builder dex. Both run inside the margin lock and
 * answer the USDC that was moved.
 */

export async function ensureMarginForLeverage(
  session: MarginSession,
  { symbol, leverage, isCross }: { symbol: string; leverage: number; isCross: boolean },
): Promise<number> {
  const dex = dexOf(symbol);
  if (!dex || !isCross) return 0;
  return prepareLane(session, async (preparation) => {
    const { account, position } = await balanceOrRefusal(
      fetchDexAccountWithPosition(session.owner.wallet, dex, hlCoin(symbol), preparation),
    );
    if (position?.mode !== 'cross') return 0;
    const move = leverageMarginShortfall({ ...account, ...position, newLeverage: leverage });
    const label = `Lowering ${symbol.slice(dex.length + 1)} to ${leverage}x`;
    return move ? routeOntoLane(session, account, move, label, preparation) : 0;
  });
}

export async function ensureMarginForIsolatedAdd(
  session: MarginSession,
  symbol: string,
  usdc: number,
): Promise<number> {
  const dex = dexOf(symbol);
  if (!dex || !(usdc > 0)) return 0;
  return prepareLane(session, async (preparation) => {
    const lane = await readLane(session.owner.wallet, dex, preparation);
    const move = laneTransferShortfall(usdc, lane);
    const label = `Adding ${usdc.toFixed(2)} USDC of margin`;
    return move ? routeOntoLane(session, lane, move, label, preparation) : 0;
  });
}

const prepareLane = (
  { owner }: MarginSession,
  prepare: (preparation: PreparationContext) => Promise<number>,
): Promise<number> =>
  withPreparationDeadline(MARGIN_ROUTE_PREP_DEADLINE_MS, async (preparation) =>
    (await laneRoutingAllowed(owner.wallet, preparation)) ? prepare(preparation) : 0,
  );

/** @param label what the money is for, as a refusal begins */
async function routeOntoLane(
  session: MarginSession,
  lane: DexAccount,
  { min, target }: LaneMove,
  label: string,
  preparation: PreparationContext,
): Promise<number> {
  const { wallet } = session.owner;
  assertNoUnresolvedMove(wallet, lane);
  const available = floorCents((await readLane(wallet, '', preparation)).withdrawable);
  if (available < centsOf(min)) {
    throw new Error(
      `${label} needs ${min} more USDC on this market's account, and your USDC balance has ${usdcText(available)} available — nothing was changed.`,
    );
  }
  const amount = usdcText(Math.min(centsOf(target), available));
  const moves = [{ dex: lane.dex, amount, direction: 'to_dex' as const }];
  const transfers = await signMoves(session, moves, preparation);
  const moved = await moveOntoLane(session.owner, lane, transfers, accountShowsMove);
  if (moved.isShown) return moved.usdc;
  throw withMarginMoved(new Error(errors.marginUnseen), moved.usdc);
}
