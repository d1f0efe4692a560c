import { hydratePendingIntents } from '../intents/pendingIntents';
import type { ResolvedOrderIntent } from '../intents/resolvePendingIntent';
import type { VenueOrderResult } from '../outcome/orderResult';
import type { OrderRoad } from '../posting/orderRoad';
import { OrderUnverifiedError } from '../posting/venueErrors';
import { assertSignedIn, isSameSession, type OrderOwner } from '../session/orderOwner';
import { finishResolvedOrderIntent } from './finishResolvedIntent';
import { priorIntentError, type IntentKind } from './priorIntentError';

/** Settles the order that may still be open on a surface; its caller holds the surface. */
type Resolve = () => Promise<ResolvedOrderIntent | null>;

/** An order that only gets out: of a part of a position or some coins, or of a whole position. */
export type WayOut = 'part' | 'whole';

/**
 * Stands before every new order. Where an earlier one was still open, the new one is refused, and
 * its user reads what became of the earlier: it may be the same order, tapped again. A way out is
 * held up only by what was carried out, and the way out of a whole position by nothing: nobody can
 * sell more than there is.
 */
export async function assertNoEarlierIntent(
  kind: IntentKind,
  owner: OrderOwner,
  resolve: Resolve,
  road: OrderRoad,
  wayOut?: WayOut,
): Promise<void> {
  const what = kind === 'Close' ? 'close for this position' : 'order on this device';
  await hydratePendingIntents(owner.wallet, road.store).catch((cause: unknown) => {
    if (wayOut === 'whole') return;
    throw new Error(`Couldn't verify there is no unfinished ${what} — please try again.`, {
      cause,
    });
  });
  const result = await settleEarlier(owner, resolve).catch((error: unknown) => {
    if (wayOut === 'whole') return null;
    throw error instanceof OrderUnverifiedError ? new OrderUnverifiedError(true) : error;
  });
  if (result && !isPassable(result, wayOut)) {
    const error = priorIntentError(kind, result);
    throw result.status === 'error' ? error : Object.assign(error, { isEarlierFound: true });
  }
  assertSignedIn(owner);
}

/** The earlier order stands at the venue: its ticket must not offer it once more. */
export const isEarlierFound = (error: unknown): boolean =>
  error instanceof Error && 'isEarlierFound' in error;

const isPassable = (earlier: VenueOrderResult, wayOut: WayOut | undefined): boolean =>
  wayOut === 'whole' || (wayOut === 'part' && earlier.status === 'error' && !earlier.partial);

/** What became of the open order, which is also listed and booked now. Null when there was none. */
export async function recheckIntent(
  owner: OrderOwner,
  resolve: Resolve,
  road: OrderRoad,
): Promise<VenueOrderResult | null> {
  await hydratePendingIntents(owner.wallet, road.store);
  return settleEarlier(owner, resolve);
}

/** Once the records of earlier runs are loaded. */
async function settleEarlier(
  owner: OrderOwner,
  resolve: Resolve,
): Promise<VenueOrderResult | null> {
  assertSignedIn(owner);
  const resolved = await resolve();
  if (!resolved) return null;
  if (isSameSession(owner)) finishResolvedOrderIntent(resolved, owner.generation);
  return resolved.result;
}
