import type { VenuePositions } from '@/venue/account/livePositions';

interface BackendList {
  /** It has answered for whoever is signed in. */
  isAnswered: boolean;
  /** Its last read failed. */
  isFailing: boolean;
}

interface PositionSources {
  isLive: boolean;
  backend: BackendList;
  venueState: VenuePositions['state'];
  /** The last read of a dex failed: there may be positions that nobody sees. */
  isVenueFailing: boolean;
  hasRows: boolean;
}

export interface PositionsEvidence {
  /** An empty list means that there are no positions. */
  isAnswered: boolean;
  /** Positions can be counted. */
  isCounted: boolean;
  /** Nobody can say now what is open: nothing is done to all positions. */
  isRefreshing: boolean;
}

export function positionsEvidence(sources: PositionSources): PositionsEvidence {
  const { isLive, backend, venueState, isVenueFailing, hasRows } = sources;
  const isDexMissing = isLive && isVenueFailing;
  const isVouched = isLive && backend.isFailing && venueState === 'ready' && !isDexMissing;
  const isVenueAwaited = isLive && venueState === 'loading' && !hasRows;
  const isCounted = (backend.isAnswered && !isVenueAwaited && !isDexMissing) || isVouched;
  return {
    isAnswered: isVouched || (isCounted && !backend.isFailing),
    isCounted,
    isRefreshing: isDexMissing || (isLive && backend.isFailing && !isVouched),
  };
}

/**
 * "stale": shown as last read. "partial": a dex has never answered, and fails. "unavailable": the
 * same of the backend.
 */
export type OrdersState = 'answered' | 'stale' | 'partial' | 'loading' | 'unavailable';

export function ordersState(
  isLive: boolean,
  backend: BackendList,
  venue: { answered: boolean; stale: boolean },
): OrdersState {
  if (!backend.isAnswered) return backend.isFailing ? 'unavailable' : 'loading';
  if (isLive && !venue.answered) return venue.stale ? 'partial' : 'loading';
  return backend.isFailing || (isLive && venue.stale) ? 'stale' : 'answered';
}
