import type { LoginAdapter } from '@contract/login';
import { createContext, useContext } from 'react';

/** The login service of this build, as everything above it sees it. */
export const LoginContext = createContext<LoginAdapter | null>(null);

export function useLoginAdapter(): LoginAdapter {
  const login = useContext(LoginContext);
  if (!login) throw new Error('useLoginAdapter must be used within the login service');
  return login;
}
