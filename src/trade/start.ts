import { registerAuthBoundaryIdentityResetter } from '@/core/boundaryResetters';
import { hydrateQuickOrderPrefs } from './quickOrder/quickOrderPrefs';
import { walletSettings } from './settings/walletSettings';
import { hydrateOrderUnitPrefs } from './ticket/amount/orderUnitPrefs';

/** Reads what the order tickets remember on this device. */
export function startTrade(): void {
  registerAuthBoundaryIdentityResetter(() => walletSettings.signOut());
  void hydrateOrderUnitPrefs();
  void hydrateQuickOrderPrefs();
}
