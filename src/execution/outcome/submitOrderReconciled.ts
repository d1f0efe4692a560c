import type { SignedAction } from '../posting/exchangeBody';
import { NONCE_MAX_AHEAD_MS } from '../posting/nonce';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { isRepetitionRefusal } from '../posting/venueAnswers';
import { EXPIRY_CLOCK_SKEW_MS } from '../posting/venueClock';
import { isVenueResponseLoss, OrderUnverifiedError } from '../posting/venueErrors';
import { expectationOf, parseOrderResponse } from './orderAnswer';
import { withUnconfirmedChildLegs, type VenueOrderResult } from './orderResult';
import { reconcileOrderByCloid, reconcileUntilKnown } from './reconcileOrderByCloid';

/**
 * Posts a signed order and finds out what became of it, whatever happens to the answer. Nothing is
 * signed anew: at most the same bytes go out a second time, which the venue carries out once.
 * Throws an `OrderUnverifiedError` when the order may be live and the venue cannot tell.
 * @param isSignedIn false once the order's user is gone: then nothing goes out a second time
 */
export async function submitOrderReconciled(
  signed: SignedAction,
  { user, cloid }: { user: string; cloid: string },
  isSignedIn: () => boolean,
  road: OrderRoad = orderRoad,
): Promise<VenueOrderResult> {
  const { action, nonce, signature, expiresAfter } = signed;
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
    // The HTTP client may have sent it twice, and this is the answer to the copy.
    const { result, observedAtMs } = await reconcileUntilKnown(question, road);
    if (result) return lookedUp(result);
    if (isOutOfTime(signed, observedAtMs)) return first;
    throw new OrderUnverifiedError();
  }

  const found = await reconcileOrderByCloid(question, road);
  if (found.result) return lookedUp(found.result);
  if (!isSignedIn()) throw new OrderUnverifiedError();

  const second = await post().catch(() => null);
  if (second && second.status !== 'error') return second;
  // A refusal may only say that the first post has arrived after all.
  const { result } = await (second ? reconcileUntilKnown : reconcileOrderByCloid)(question, road);
  if (result) return lookedUp(result);
  throw new OrderUnverifiedError();
}

/**
 * The venue cannot have taken a copy of these bytes either: they are too old, or a phone with a
 * wrong date has made them for another day.
 */
function isOutOfTime(
  { nonce, expiresAfter = Infinity }: SignedAction,
  venueNow: number | null,
): boolean {
  if (venueNow === null) return false;
  return venueNow > expiresAfter + EXPIRY_CLOCK_SKEW_MS || nonce > venueNow + NONCE_MAX_AHEAD_MS;
}
