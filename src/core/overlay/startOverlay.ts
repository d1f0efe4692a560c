import { resetServerAnswerMarkers } from '../backend/serverAnswers';
import { registerAuthBoundaryResetter } from '../boundaryResetters';
import { overlayReset, overlayTouch } from './overlay';
import { subscribeVenueRestingEntrySnapshot } from './restingEntries';

/** Boot step: screens follow the venue's own list of orders, and a sign-out leaves nothing behind. */
export function startOverlay(): void {
  registerAuthBoundaryResetter(resetServerAnswerMarkers);
  registerAuthBoundaryResetter(overlayReset);
  subscribeVenueRestingEntrySnapshot(overlayTouch);
}
