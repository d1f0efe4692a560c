import type { VenueAction } from '@/signing/actions/venueAction';
import { withExclusiveIntentSurface } from '../intents/intentSurface';
import { noteMarginActivity } from '../margin/marginActivity';
import { submitWithAgent } from '../permission/submitWithAgent';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import type { AgentSession } from '../session/agentSession';
import { still } from '../session/orderOwner';
import {
  parseBulkExchangeResponse,
  placesRefusedForFee,
  withLegsAt,
  type BulkExchangeOutcome,
} from './bulkAnswer';

export interface BulkAction {
  action: VenueAction;
  type: 'order' | 'cancel';
  /** How many orders or cancels it holds. */
  legs: number;
  /** Builds the action for the legs at these places anew, when the venue refused its builder's fee. */
  withoutBuilder?: (places: readonly number[]) => VenueAction;
  /** False: a key that the venue has forgotten is not replaced. */
  mayApprove?: boolean;
}

export type BulkAnswer = Exclude<BulkExchangeOutcome, { kind: 'rejected' }>;

/**
 * The way of many closes or cancels to the venue. It is gone once only: a lost answer is thrown as
 * it came (`isVenueResponseLoss`), and what the venue holds from then on shows what became of them.
 */
export async function submitBulkAction(
  { action, type, legs, withoutBuilder, mayApprove }: BulkAction,
  session: AgentSession,
  road: OrderRoad = orderRoad,
): Promise<BulkAnswer> {
  const send = async (what: VenueAction, count: number) => {
    const nonce = road.nextNonce();
    // Of its own, so that several can be on their way: the news of each wait for its answer.
    return withExclusiveIntentSurface(session.owner, `bulk:${nonce}`, type, async () => {
      const signature = await still(session.owner, road.signAction(what, nonce));
      return parseBulkExchangeResponse(await road.post(what, nonce, signature), type, count);
    });
  };
  noteMarginActivity();
  const answer = await submitWithAgent(
    {
      what: type === 'order' ? 'close' : 'cancel',
      mayApprove,
      submit: () => send(action, legs),
      refusalOf: (said) => (said.kind === 'rejected' ? said.message : null),
      withoutBuilder(said) {
        const places = withoutBuilder ? placesRefusedForFee(said, legs) : [];
        if (!withoutBuilder || places.length === 0) return null;
        return async () => {
          const rest = await send(withoutBuilder(places), places.length);
          return said.kind === 'legs' ? withLegsAt(said, places, rest) : rest;
        };
      },
    },
    session,
  );
  if (answer.kind === 'rejected') throw new Error(answer.message);
  return answer;
}
