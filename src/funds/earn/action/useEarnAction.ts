import { useAuth } from '@/auth/authContext';
import { useOrderSession } from '@/execution/permission/useOrderSession';
import type { EarnRequest, EarnResult } from '../lending/runEarnAction';
import { submitEarnAction } from './submitEarnAction';

/** Lends or takes back what the user has confirmed. It goes on, and ends, when the page is gone. */
export function useEarnAction(): (request: EarnRequest) => Promise<EarnResult> {
  const { walletAddress } = useAuth();
  const openSession = useOrderSession();
  return async (request) => {
    if (!walletAddress) throw new Error('Sign in with a wallet to use Earn.');
    return submitEarnAction(openSession(), request);
  };
}
