import { useEffect, useMemo, useState, type ReactNode } from 'react';
import { useStore } from 'zustand';
import { AuthContext, type AuthContextValue } from '../authContext';
import { createMockAuth } from './mockAuth';

/** Sign-in for preview builds: anybody is let in, with a wallet that is made up from their name. */
export function MockAuthProvider({ children }: { children: ReactNode }) {
  const [auth] = useState(createMockAuth);
  const session = useStore(auth.session);
  const value = useMemo(
    (): AuthContextValue => ({
      ...session,
      ...auth.operations,
      mode: 'mock',
      walletLinked: session.status === 'authenticated' && !!session.walletAddress,
    }),
    [auth, session],
  );
  useEffect(() => auth.start(), [auth]);

  return <AuthContext value={value}>{children}</AuthContext>;
}
