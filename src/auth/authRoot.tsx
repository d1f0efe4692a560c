import type { ComponentType, ReactNode } from 'react';
import { authConfig, authMisconfigured } from '@/settings/auth';
import { loadLoginService } from './login/loginService';
import type { LoadLoginService } from './login/loginService.types';

/** Gives its children the `AuthContext`. */
export type AuthRoot = ComponentType<{ children: ReactNode }>;

const load = loaderOfBuild();

/** Without one nobody can sign in. */
export const hasAuthRoot = load !== null;

let loading: Promise<AuthRoot> | null = null;

/** Loaded once; after a failure the next call tries again. */
export function loadAuthRoot(): Promise<AuthRoot> {
  loading ??= load!().catch((error: unknown) => {
    loading = null;
    throw error;
  });
  return loading;
}

function loaderOfBuild(): (() => Promise<AuthRoot>) | null {
  if (authMisconfigured) return null;
  if (authConfig.mode !== 'privy') {
    return async () => (await import('./mock/MockAuthProvider')).MockAuthProvider;
  }
  const loadService = loadLoginService;
  return loadService && (() => loadPrivyAuthRoot(loadService));
}

async function loadPrivyAuthRoot(loadService: LoadLoginService): Promise<AuthRoot> {
  const [LoginService, { PrivyAuthBridge }, { PrivyPasskeyRoot }] = await Promise.all([
    loadService(),
    import('./session/PrivyAuthBridge'),
    import('./passkeys/PrivyPasskeyRoot'),
  ]);
  return function PrivyAuthRoot({ children }) {
    return (
      <LoginService>
        <PrivyAuthBridge>
          <PrivyPasskeyRoot />
          {children}
        </PrivyAuthBridge>
      </LoginService>
    );
  };
}
