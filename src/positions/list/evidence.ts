import type { VenuePositionMetaQuery } from '@/venue/account/useVenuePositionMeta';

interface BackendList {
  /** It has answered for whoever is signed in. */
  isAnswered: boolean;
  /** Its last read failed. */
  isFailing: boolean;
}

interface PositionSources {
  isLive: boolean;
  backend: BackendList;
  venueState: VenuePositionMetaQuery['state'];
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
  const isVouched = isLive && backend.isFailing && venueState === 'ready' && !isVenueFailing;
  const isVenueAwaited = isLive && venueState === 'loading' && !hasRows;
  const isCounted = (backend.isAnswered && !isVenueAwaited) || isVouched;
  return {
    isAnswered: isVouched || (isCounted && !backend.isFailing),
    isCounted,
    isRefreshing: isLive && backend.isFailing && !isVouched,
  };
}

/** "stale": shown as last read. "unavailable": the backend has never answered, and fails. */
export type OrdersState = 'answered' | 'stale' | 'loading' | 'unavailable';

export function ordersState(
  isLive: boolean,
  backend: BackendList,
  venue: { answered: boolean; stale: boolean },
): OrdersState {
  if (!backend.isAnswered) return backend.isFailing ? 'unavailable' : 'loading';
  if (isLive && !venue.answered) return 'loading';
  return backend.isFailing || (isLive && venue.stale) ? 'stale' : 'answered';
}
