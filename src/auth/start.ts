import { registerAuthBoundaryIdentityResetter } from '@/core/boundaryResetters';
import { dismissAllDialogs } from '@/platform/dialogs';
import { resetRegionRestricted } from './profile/regionRestricted';

/** Boot step. */
export function startAuth(): void {
  registerAuthBoundaryIdentityResetter(resetRegionRestricted);
  // A question put to one user is not for the next one to answer.
  registerAuthBoundaryIdentityResetter(dismissAllDialogs);
}
