import type { SignedAction } from '../exchangeBody';
import { orderRoad, type OrderRoad } from '../orderRoad';
import { isRepetitionRefusal } from '../venueAnswers';
import { isVenueResponseLoss, OrderUnverifiedError } from '../venueErrors';
import { reconcileOrderByCloid, reconcileUntilKnown } from './reconcileOrderByCloid';
import { expectationOf, parseOrderResponse } from './orderAnswer';
import { withUnconfirmedChildLegs, type VenueOrderResult } from './orderResult';

/**
 * Posts a signed order and finds out what became of it, whatever happens to the answer. Nothing is
 * signed anew: at most the same bytes go out a second time, which the venue carries out once.
 * Throws an `OrderUnverifiedError` when the order may be live and the venue cannot tell.
 */
export async function submitOrderReconciled(
  { action, nonce, signature, expiresAfter }: SignedAction,
  { user, cloid }: { user: string; cloid: string },
  road: OrderRoad = orderRoad,
): Promise<VenueOrderResult> {
  const expected = expectationOf(action);
  const question = { user, cloid, triggerPrimary: expected.triggerPrimary === true };
  const lookedUp = (result: VenueOrderResult) => withUnconfirmedChildLegs(result, expected.legs);

  const post = async (): Promise<VenueOrderResult> => {
    const answer = parseOrderResponse(
      await road.post(action, nonce, signature, expiresAfter),
      expected,
    );
    if (answer.status !== 'armed') return answer;
    const { result } = await reconcileUntilKnown(question, road);
    if (!result) throw new OrderUnverifiedError();
    const { warning } = answer;
    return result.status === 'error' || !warning ? result : { ...result, warning };
  };

  const first = await post().catch((error: unknown) => {
    if (isVenueResponseLoss(error)) return null;
    throw error;
  });
  if (first) {
    if (first.status !== 'error' || !isRepetitionRefusal(first.message)) return first;
    // Unknown to the venue even so: then it is the nonce itself, by a phone whose clock is days off.
    const { result } = await reconcileUntilKnown(question, road);
    return result ? lookedUp(result) : first;
  }

  const found = await reconcileOrderByCloid(question, road);
  if (found.result) return lookedUp(found.result);

  const second = await post().catch(() => null);
  if (second && second.status !== 'error') return second;
  // A refusal may only say that the first post has arrived after all.
  const { result } = await (second ? reconcileUntilKnown : reconcileOrderByCloid)(question, road);
  if (result) return lookedUp(result);
  throw new OrderUnverifiedError();
}
