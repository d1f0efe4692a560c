import type {
  ExchangeAnswer,
  ExchangeRequest,
  ExchangeResponse,
  InfoAnswer,
  InfoRequest,
  InfoType,
} from '@contract/venue';
import { Refusal } from '../server/reply';
import type { World } from '../world';

/** The backend reads the venue as the app does: it can know nothing that the venue does not say. */
export function readVenue<T extends InfoType>(
  world: World,
  request: InfoRequest<T>,
): InfoAnswer<T> {
  const { httpStatus, body } = world.venue.info(request, world.now());
  if (httpStatus !== 200) throw new Error(`${request.type}: ${body}`);
  return body as InfoAnswer<T>;
}

/** Hands a signed action on, unchanged. What the venue refuses is refused in its own words. */
export function postToVenue(world: World, request: ExchangeRequest): ExchangeResponse {
  const { httpStatus, body } = world.venue.exchange(request, world.now());
  const answer = body as ExchangeAnswer;
  if (httpStatus === 200 && answer.status === 'ok') return answer.response;
  throw new Refusal(422, 'VENUE_REFUSED', httpStatus === 200 ? `${answer.response}` : `${body}`);
}

/** All lanes of perpetual money: the main dex and the builder dexes. */
export function dexesOf({ venue }: World): string[] {
  const dexes = new Set(venue.markets().map(({ dex }) => dex));
  dexes.delete('spot');
  return [...dexes];
}

export function spotCoins({ venue }: World): Set<string> {
  return new Set(venue.markets().flatMap(({ coin, dex }) => (dex === 'spot' ? coin : [])));
}
