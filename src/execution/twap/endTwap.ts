import { sureTimeout } from '@/core/timers/sureTimers';
import { buildTwapCancelAction } from '@/signing/actions/twapActions';
import { saysHadEnded } from '../cancelling/cancelledOrders';
import { noteMarginActivity } from '../margin/marginActivity';
import { exitMarketList } from '../markets/exitMarkets';
import { signableMarket } from '../markets/signableMarket';
import { submitWithAgent } from '../permission/submitWithAgent';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { parseTwapCancelResponse } from '../posting/venueAnswers';
import { isVenueResponseLoss } from '../posting/venueErrors';
import { ensureKey, type AgentSession } from '../session/agentSession';
import { still } from '../session/orderOwner';
import { TwapRejectedError } from './startTwap';
import { markTwapEnd, twapEnds } from './twapEnds';

export const TWAP_END_HOLD_MS = 5000;

export interface RunningTwap {
  symbol: string;
  twapId: number;
}

/**
 * "unverified": the answer was lost. "busy": its end is on the way already. Whatever keeps it from
 * ending is an error.
 */
export type TwapEndOutcome = 'ended' | 'unverified' | 'busy';

/** Ends a TWAP for good. What it has bought or sold stays. */
export async function endTwap(
  twap: RunningTwap,
  session: AgentSession,
  road: OrderRoad = orderRoad,
): Promise<TwapEndOutcome> {
  const { twapId } = twap;
  if (twapEnds.getState().has(twapId)) return 'busy';
  markTwapEnd(twapId, 'ending');
  noteMarginActivity();
  try {
    await submitEnd(twap, session, road);
    markTwapEnd(twapId, null);
    return 'ended';
  } catch (error) {
    if (!isVenueResponseLoss(error)) {
      markTwapEnd(twapId, null);
      throw error;
    }
    markTwapEnd(twapId, 'checking');
    sureTimeout(() => markTwapEnd(twapId, null), TWAP_END_HOLD_MS);
    return 'unverified';
  }
}

async function submitEnd(
  { symbol, twapId }: RunningTwap,
  session: AgentSession,
  { nextNonce, signAction, post }: OrderRoad,
): Promise<void> {
  const { owner } = session;
  const list = await exitMarketList();
  const { assetId } = await still(owner, signableMarket(symbol, list ?? undefined));
  await ensureKey(session);
  const action = buildTwapCancelAction({ assetIndex: assetId, twapId });
  const answer = await submitWithAgent(
    {
      what: 'cancel',
      async submit() {
        const nonce = nextNonce();
        const signature = await still(owner, signAction(action, nonce));
        return parseTwapCancelResponse(await post(action, nonce, signature));
      },
      refusalOf: (said) => (said.ok ? null : said.message),
    },
    session,
  );
  if (!answer.ok && !saysHadEnded(answer.message)) throw new TwapRejectedError(answer.message);
}
