import { registerAuthBoundaryIdentityResetter } from '@/core/boundaryResetters';
import { clearPendingWithdrawal } from './submission/withdrawals';

/** Boot step. */
export function startWithdrawing(): void {
  registerAuthBoundaryIdentityResetter(clearPendingWithdrawal);
}
