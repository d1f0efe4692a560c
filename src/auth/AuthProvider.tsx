import { lazy, Suspense, type ReactNode } from 'react';
import { authConfig, authMisconfigured } from '@/settings/auth';
import { Blank } from '@/ui/loading/Blank';
import { loadLoginService } from './login/loginService';
import type { LoadLoginService } from './login/loginService.types';
import { MisconfiguredBuild } from './welcome/MisconfiguredBuild';

/** Knows who is signed in, by the one way that this build has for it. */
export function AuthProvider({ children }: { children: ReactNode }) {
  if (!SignIn) return <MisconfiguredBuild />;
  return (
    <Suspense fallback={<Blank />}>
      <SignIn>{children}</SignIn>
    </Suspense>
  );
}

const SignIn = signInOfBuild();

function signInOfBuild() {
  if (authMisconfigured) return null;
  if (authConfig.mode !== 'privy') {
    return lazy(async () => ({
      default: (await import('./mock/MockAuthProvider')).MockAuthProvider,
    }));
  }
  const load = loadLoginService;
  return load && lazy(() => privyAuthRoot(load));
}

async function privyAuthRoot(load: LoadLoginService) {
  const [LoginService, { PrivyAuthBridge }] = await Promise.all([
    load(),
    import('./session/PrivyAuthBridge'),
  ]);
  function PrivyAuthRoot({ children }: { children: ReactNode }) {
    return (
      <LoginService>
        <PrivyAuthBridge>{children}</PrivyAuthBridge>
      </LoginService>
    );
  }
  return { default: PrivyAuthRoot };
}
