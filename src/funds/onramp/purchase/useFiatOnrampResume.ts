import { use, useEffect, useLayoutEffect, useRef } from 'react';
import { useAuth } from '@/auth/authContext';
import { LoginContext } from '@/auth/login/loginAdapter';
import { PREVIEW } from '@/settings/auth';
import { POSTURE } from '@/settings/posture';
import {
  providerClientFromLogin,
  registerFiatOnrampProviderClient,
} from '../provider/providerClient';
import { bindLocalWallet } from './localWallet';
import { resumePurchases } from './resumePurchases';

/** Follows the card purchases of whoever is signed in, whatever page is open. */
export function useFiatOnrampResume(enabled = true): void {
  const { walletAddress } = useAuth();
  // Preview builds have none.
  const login = use(LoginContext);
  const hasLogin = login !== null;
  const live = useRef({ login, walletAddress });
  useLayoutEffect(() => {
    live.current = { login, walletAddress };
  });

  useEffect(() => {
    if (!hasLogin) return undefined;
    registerFiatOnrampProviderClient(providerClientFromLogin(() => live.current.login!));
    return () => registerFiatOnrampProviderClient(null);
  }, [hasLogin]);

  useEffect(() => {
    if (!enabled || !walletAddress || PREVIEW || !POSTURE.executionAllowed) return undefined;
    const unbind = bindLocalWallet(() => live.current.walletAddress);
    const stop = resumePurchases();
    return () => {
      stop();
      unbind();
    };
  }, [enabled, walletAddress]);
}
