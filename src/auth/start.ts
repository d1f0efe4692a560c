import { registerAuthBoundaryIdentityResetter } from '@/core/boundaryResetters';
import { resetRegionRestricted } from './profile/regionRestricted';

/** Boot step. */
export function startAuth(): void {
  registerAuthBoundaryIdentityResetter(resetRegionRestricted);
}
