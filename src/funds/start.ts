import {
  registerAuthBoundaryIdentityResetter,
  registerAuthBoundaryResetter,
} from '@/core/boundaryResetters';
import { resetFiatOnramp } from './onramp/purchase/controllerSlot';
import { resetDepositRailCache } from './rail/rememberedRail';
import { forgetOwnHandOffs } from './withdraw/history/ownHandOffs';

/** Boot step. */
export function startFunds(): void {
  registerAuthBoundaryResetter(resetDepositRailCache);
  registerAuthBoundaryResetter(() => forgetOwnHandOffs());
  registerAuthBoundaryIdentityResetter(resetFiatOnramp);
}
