import { useAuth } from '@/auth/authContext';

/** Whose history is read; null while nobody is signed in, and in a preview. */
export function useOwnWallet(): string | null {
  const { mode, status, walletAddress } = useAuth();
  return (mode === 'privy' && status === 'authenticated' && walletAddress) || null;
}
