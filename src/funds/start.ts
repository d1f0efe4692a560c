import {
  registerAuthBoundaryIdentityResetter,
  registerAuthBoundaryResetter,
} from '@/core/boundaryResetters';
import { resetFiatOnramp } from './onramp/purchase/controllerSlot';
import { resetDepositRailCache } from './rail/rememberedRail';

/** Boot step. */
export function startFunds(): void {
  registerAuthBoundaryResetter(resetDepositRailCache);
  registerAuthBoundaryIdentityResetter(resetFiatOnramp);
}
