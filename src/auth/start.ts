import { registerAuthBoundaryIdentityResetter } from '@/core/boundaryResetters';
import { resetRegionRestricted } from './regionRestricted';

/** Boot step. */
export function startAuth(): void {
  registerAuthBoundaryIdentityResetter(resetRegionRestricted);
}
