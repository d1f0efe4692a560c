import { useAuth } from '@/auth/authContext';
import { asRead, type LoadPhase } from '@/ui/loading/loadPhase';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';

/** Whose history is read; null while nobody is signed in, and in a preview. */
export function useOwnWallet(): string | null {
  const { mode, status, walletAddress } = useAuth();
  return (mode === 'privy' && status === 'authenticated' && walletAddress) || null;
}

/** What a page shows in place of a history whose wallet is null. "empty" only for those who have none. */
export function useNoWalletPhase(): LoadPhase {
  const { mode, status, walletAddress } = useAuth();
  const isAwaited = mode === 'privy' && status === 'authenticated' && !walletAddress;
  const { phase } = useLoadPhase(asRead({ loading: isAwaited }));
  return isAwaited ? phase : 'empty';
}
