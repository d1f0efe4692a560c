import { registerAuthBoundaryIdentityResetter } from '@/core/boundaryResetters';
import { dismissAllDialogs } from '@/platform/dialogs';
import { useToast } from '@/ui/notices/toast';
import { hasAuthRoot, loadAuthRoot } from './authRoot';
import { resetRegionRestricted } from './profile/regionRestricted';
import { resetWalletKind } from './wallet/walletKind';

/** Boot step. */
export function startAuth(): void {
  // Whoever shows it hears of a failure.
  if (hasAuthRoot) loadAuthRoot().catch(() => {});
  registerAuthBoundaryIdentityResetter(resetRegionRestricted);
  registerAuthBoundaryIdentityResetter(resetWalletKind);
  // A question put to one user is not for the next one to answer.
  registerAuthBoundaryIdentityResetter(dismissAllDialogs);
  registerAuthBoundaryIdentityResetter(() => useToast.getState().hide());
}
