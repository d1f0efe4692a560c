import { registerAuthBoundaryIdentityResetter } from '@/core/boundaryResetters';
import { dismissAllDialogs } from '@/platform/dialogs';
import { useToast } from '@/ui/notices/toast';
import { hasAuthRoot, loadAuthRoot } from './authRoot';
import { resetAccountFundedView } from './profile/accountFunded';
import { resetAccountTradedView } from './profile/accountTraded';
import { resetRegionRestricted } from './profile/regionRestricted';
import { resetWalletKind } from './wallet/walletKind';

/** Boot step. */
export function startAuth(): void {
  // Whoever shows it hears of a failure.
  if (hasAuthRoot) loadAuthRoot().catch(() => {});
  registerAuthBoundaryIdentityResetter(resetRegionRestricted);
  registerAuthBoundaryIdentityResetter(resetWalletKind);
  registerAuthBoundaryIdentityResetter(resetAccountFundedView);
  registerAuthBoundaryIdentityResetter(resetAccountTradedView);
  // A question put to one user is not for the next one to answer.
  registerAuthBoundaryIdentityResetter(dismissAllDialogs);
  registerAuthBoundaryIdentityResetter(() => useToast.getState().hide());
}
