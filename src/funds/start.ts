import {
  registerAuthBoundaryIdentityResetter,
  registerAuthBoundaryResetter,
} from '@/core/boundaryResetters';
import { resetFiatOnramp } from './onramp/purchase/controllerSlot';
import { resetDepositRailCache } from './rail/rememberedRail';
import { forgetOwnHandOffs } from './withdrawals/ownHandOffs';

/** Boot step. */
export function startFunds(): void {
  registerAuthBoundaryResetter(resetDepositRailCache);
  registerAuthBoundaryResetter(() => forgetOwnHandOffs());
  registerAuthBoundaryIdentityResetter(resetFiatOnramp);
}
