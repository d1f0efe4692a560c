import { currentWalletKind } from '@/auth/wallet/walletKind';
import { MARGIN_ROUTE_PREP_DEADLINE_MS } from '@/core/timers/deadlines';
import { withPreparationDeadline, type PreparationContext } from '@/core/timers/preparation';
import { UserError } from '@/i18n/userError';
import { dexOf, hlCoin } from '@/lib/venueCoin';
import { marginForOrders, missingMargin, type DexAccount } from '@/venue/account/clearinghouse';
import { marginRoutingAllowed } from '@/venue/account/mode/accountMode';
import { ACCOUNT_MODE_FRESH_MS } from '@/venue/account/mode/accountModes';
import { fetchDexAccountWithPosition, peekAccountMode, peekDexAccounts } from '@/venue/userAccount';
import { knownDexes } from '../markets/knownDexes';
import type { MarginSession } from '../session/agentSession';
import { still } from '../session/orderOwner';
import { persistBroughtMargin } from './broughtMargin';
import { balanceOrRefusal, laneRoutingAllowed, readLane } from './laneReads';
import { freeMarginShowsMove } from './laneShowsMove';
import {
  dexMarginShortfall,
  marginAfter,
  marginNeed,
  planMarginMoves,
  type OpeningTerms,
} from './marginPlan';
import { moveOntoLane, signMoves } from './moveOntoLane';
import { withoutTwapMargin } from './twapMargin';
import { assertNoUnresolvedMove, settleUnresolvedMove } from './unresolvedMoves';

/** Figures of a lane that are not older may say that nothing has to move. */
const LANE_FIGURE_FRESH_MS = 15_000;

export interface MarginNeed extends MarginSession, OpeningTerms {
  symbol: string;
  /** Of its orders some go through: it gets what there is. */
  isLadder?: true;
}

/**
 * Brings the margin of an opening order to the lane of its market. Runs inside the margin lock:
 * `useEnsureMarginFor` answers a function that takes it.
 */
export async function ensureMarginFor(need: MarginNeed): Promise<void> {
  const dex = dexOf(need.symbol) ?? '';
  const builderDexes = knownDexes();
  if (!dex && builderDexes.length === 0) return;
  const collateral = Number(need.collateral);
  const { wallet } = need.owner;
  if (isKnownToBeCovered(wallet, dex, collateral)) return;

  const sources = dex ? [''] : builderDexes;
  await withPreparationDeadline(MARGIN_ROUTE_PREP_DEADLINE_MS, (preparation) =>
    routeMargin(need, { dex, sources }, preparation),
  );
}

/** Without asking the venue, so that most orders wait for nothing. */
function isKnownToBeCovered(wallet: string, dex: string, collateral: number): boolean {
  const mode = peekAccountMode(wallet, ACCOUNT_MODE_FRESH_MS);
  if (!mode) return false;
  if (!marginRoutingAllowed(mode)) return true;
  const lane = peekDexAccounts(wallet, [dex], LANE_FIGURE_FRESH_MS)?.[0];
  return lane !== undefined && isCovered(wallet, lane, collateral);
}

/** Settles the lane's last move by the way: after the order nobody could tell whether it has come. */
function isCovered(wallet: string, lane: DexAccount, needed: number): boolean {
  settleUnresolvedMove(wallet, lane);
  return !dexMarginShortfall(needed, marginForOrders(lane));
}

async function routeMargin(
  need: MarginNeed,
  { dex, sources }: { dex: string; sources: string[] },
  preparation: PreparationContext,
): Promise<void> {
  const { owner } = need;
  const { wallet } = owner;
  if (!(await laneRoutingAllowed(wallet, preparation))) return;
  const { account: lane, position } = await balanceOrRefusal(
    fetchDexAccountWithPosition(wallet, dex, hlCoin(need.symbol), preparation),
  );
  const needed = marginNeed(need, position) + missingMargin(lane);
  if (isCovered(wallet, lane, needed)) return;

  const own = marginForOrders(lane);
  if (currentWalletKind() === 'external') {
    // Its owner would have to sign in another app. What only the reserve lacks is no reason to.
    if (!dex || needed <= own) return;
    throw new UserError(
      'moveMarginFirst',
      'This market needs margin moved from your Perps balance first — connected wallets do that on Hyperliquid, then place the order.',
    );
  }

  assertNoUnresolvedMove(wallet, lane);
  const others = await Promise.all(sources.map((source) => readLane(wallet, source, preparation)));
  // Nobody sees what is taken home from a builder dex: it must not end what runs there.
  const spare = dex
    ? others
    : await balanceOrRefusal(withoutTwapMargin(wallet, others, preparation));
  const moves = planMarginMoves(dex, needed, [{ dex, withdrawable: own }, ...spare]);
  // The venue would refuse the order all the same, and what was moved for it would be missing behind
  // the positions on the other lanes.
  if (!need.isLadder && needed - marginAfter(own, moves) >= 0.01) return;
  if (moves.length === 0) return;

  const transfers = await signMoves(need, moves, preparation);
  await still(owner, persistBroughtMargin(wallet, lane, moves));
  const moved = await moveOntoLane(owner, lane, transfers, freeMarginShowsMove);
  if (moved.isShown) return;
  const amount = moved.usdc.toFixed(2);
  throw new UserError(
    dex ? 'marginMovedUnseen' : 'marginReturnedUnseen',
    `Moved ${amount} USDC to ${dex || 'your USDC balance'}, but the venue hasn't shown it yet — nothing was sent. Try again in a moment; idle margin returns to your USDC balance automatically.`,
    { amount, dex },
  );
}
