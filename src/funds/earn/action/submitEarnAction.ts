import { finished } from '@/core/attempt';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { EARN_INTENT_SURFACE, withExclusiveIntentSurface } from '@/execution/intents/intentSurface';
import { IntentSurfaceBusyError } from '@/execution/posting/venueErrors';
import type { OrderSession } from '@/execution/session/agentSession';
import { isSameSession, type OrderOwner } from '@/execution/session/orderOwner';
import type { Translate } from '@/i18n/keys';
import { userMessage } from '@/i18n/userMessage';
import { transferAmountString } from '@/lib/usdcAmount';
import { invalidateBalances, lastBalanceSweepAt } from '@/portfolio/balances/invalidateBalances';
import { clearPendingEarnAction } from '../../ledgerProof/pendingEarnAction';
import { whileReturning } from '../../transfers/spotReturn';
import { requestSpotSweepNow } from '../../transfers/spotSweepRunner';
import { earnRoad, type EarnRoad } from '../lending/earnRoad';
import {
  runEarnAction,
  spotUsdcVisible,
  type EarnRequest,
  type EarnResult,
} from '../lending/runEarnAction';
import {
  failEarnProgress,
  finishEarnProgress,
  getEarnProgress,
  noteEarnReturn,
  startEarnProgress,
  stepEarnProgress,
} from './earnProgress';

const WHAT = 'Earn action';
const CENT = 0.01;
/** Between the tries: the user has read that the USDC returns, and the backend may be away. */
const RETURN_TRIES_MS = [0, 3000, 10_000, 30_000];

/** USDC on its way from Spot to Perps, by wallet: the next action waits for its end. */
const returns = new Map<string, Promise<void>>();

/**
 * Carries out what the user has confirmed, and keeps their progress told. One at a time: another one
 * is refused, and leaves the running one's progress alone.
 */
export async function submitEarnAction(
  session: OrderSession,
  request: EarnRequest,
  road = earnRoad,
): Promise<EarnResult> {
  const { owner } = session;
  const { wallet } = owner;
  const { op, amountUsdc, all } = request;
  if (getEarnProgress(wallet)?.status === 'running') throw new IntentSurfaceBusyError(WHAT);
  const amount = op === 'redeem' && all ? 'all' : transferAmountString(amountUsdc);
  const id = startEarnProgress(wallet, op, amount);
  let leftInSpot = 0;
  const listener = {
    onStep: stepEarnProgress.bind(null, wallet, id),
    onLeftInSpot: (usdc: number) => void (leftInSpot = usdc),
  };
  try {
    await returns.get(wallet);
    const result = await withExclusiveIntentSurface(owner, EARN_INTENT_SURFACE, WHAT, () =>
      runEarnAction(session, request, listener, road),
    );
    finishEarnProgress(wallet, id, result.note);
    return result;
  } catch (error) {
    failEarnProgress(wallet, id, error);
    throw error;
  } finally {
    if (isSameSession(owner)) {
      // Only now: while the surface is held, the sweep moves nothing.
      if (leftInSpot > 0) {
        noteEarnReturn(wallet, id, Infinity);
        const returning = finished(() => returnToPerps(owner, leftInSpot, road)).then(() =>
          noteEarnReturn(wallet, id, lastBalanceSweepAt()),
        );
        returns.set(wallet, returning);
      }
      invalidate(queryKeys.agent, queryKeys.earnFlows);
      void invalidateBalances();
    }
  }
}

/** What the user reads. A refusal stands as the venue wrote it, with all that was added to it. */
export const earnFailure = (error: unknown, t: Translate): string =>
  userMessage(error, t, t('qel:terminal.somethingWentWrong'), { venueReasons: false });

async function returnToPerps(owner: OrderOwner, usdc: number, road: EarnRoad): Promise<void> {
  const { wallet } = owner;
  async function find() {
    // Of everything the last cent may not be there.
    await spotUsdcVisible(wallet, usdc - CENT, road);
    const { total } = await road.spotUsdc(wallet).catch(() => ({ total: Infinity }));
    return { usdc, rest: Math.max(0, total - usdc) };
  }
  await whileReturning(wallet, find, async () => {
    // By now it is noted on the device that this USDC returns.
    await finished(() => clearPendingEarnAction(wallet, road.store));
    for (const pauseMs of RETURN_TRIES_MS) {
      await road.wait(pauseMs);
      // Somebody else's money would be moved unasked.
      if (!owner.isSignedIn()) return false;
      const request = { user: wallet, minUsdc: CENT, appInitiated: true, maxUsdc: usdc };
      if (await requestSpotSweepNow(request)) return true;
    }
    return false;
  });
}
