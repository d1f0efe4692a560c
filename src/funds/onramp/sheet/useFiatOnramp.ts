import { useEffect, useState, useSyncExternalStore } from 'react';
import { useAuth } from '@/auth/authContext';
import { fiatOnrampController } from '../purchase/appController';

/** The purchase in front, and what can be done with it. Looks for open ones when it is first shown. */
export function useFiatOnramp() {
  const { walletAddress } = useAuth();
  const [controller] = useState(fiatOnrampController);
  const view = useSyncExternalStore(controller.subscribe, controller.getView);
  useEffect(() => {
    if (walletAddress) void controller.resumeFromPending('launch');
  }, [controller, walletAddress]);
  return { view, controller };
}
