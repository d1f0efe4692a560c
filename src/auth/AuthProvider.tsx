import { useEffect, useState, type ReactNode } from 'react';
import { Blank } from '@/ui/loading/Blank';
import { hasAuthRoot, loadAuthRoot, type AuthRoot } from './authRoot';
import { MisconfiguredBuild } from './welcome/MisconfiguredBuild';

/** Knows who is signed in, by the one way that this build has for it. */
export function AuthProvider({ children }: { children: ReactNode }) {
  return hasAuthRoot ? <LoadedAuth>{children}</LoadedAuth> : <MisconfiguredBuild />;
}

/** Kept in state: React holds back for a while what follows the fallback of a lazy component. */
function LoadedAuth({ children }: { children: ReactNode }) {
  const [Root, setRoot] = useState<AuthRoot | null>(null);
  const [failure, setFailure] = useState<Error | null>(null);
  useEffect(() => {
    loadAuthRoot().then((loaded) => setRoot(() => loaded), setFailure);
  }, []);

  if (failure) throw failure;
  return Root ? <Root>{children}</Root> : <Blank />;
}
