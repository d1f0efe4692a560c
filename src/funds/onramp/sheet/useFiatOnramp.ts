import { useEffect, useState, useSyncExternalStore } from 'react';
import { useAuth } from '@/auth/authContext';
import { peekFiatOnrampController } from '../purchase/controllerSlot';

/** The purchase in front, and what can be done with it. Looks for open ones when it is first shown. */
export function useFiatOnramp() {
  const { walletAddress } = useAuth();
  // `loadCashSheet` brings it.
  const [controller] = useState(() => peekFiatOnrampController()!);
  const view = useSyncExternalStore(controller.subscribe, controller.getView);
  useEffect(() => {
    if (walletAddress) void controller.resumeFromPending('launch');
  }, [controller, walletAddress]);
  return { view, controller };
}
