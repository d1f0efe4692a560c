import { registerAuthBoundaryResetter } from '@/core/boundaryResetters';
import { resetDepositRailCache } from './rail/rememberedRail';

/** Boot step. */
export function startFunds(): void {
  registerAuthBoundaryResetter(resetDepositRailCache);
}
