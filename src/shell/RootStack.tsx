import { Stack } from 'expo-router/stack';
import { lazy, Suspense, type ReactNode } from 'react';
import { useAuth, useIsAuthenticated } from '@/auth/authContext';
import { ToSignIn } from '@/auth/session/ToSignIn';
import { Blank } from '@/ui/loading/Blank';
import { colors } from '@/ui/tokens';
import { LostCodeGuard } from './crash/LostCodeGuard';
import { CrashOnRequest } from './crash/sandboxCrash';

/** Their code is loaded with the first session: the sign-in page does without it. */
const SessionWorkers = lazy(async () => ({
  default: (await import('./workers/SessionWorkers')).SessionWorkers,
}));

/**
 * All pages. A stack that was taken down comes back at its first declared screen, so that
 * has to be the gate; and navigating while there is none mounts the whole layout anew.
 */
export function RootStack() {
  const { status } = useAuth();
  if (status === 'loading') return <Blank />;

  return (
    <>
      {status === 'authenticated' && (
        <Suspense>
          <SessionWorkers />
        </Suspense>
      )}
      <Stack
        screenLayout={({ route, children }) => (
          <LostCodeGuard>
            {OPEN_TO_ALL.includes(route.name) ? children : <ForSignedIn>{children}</ForSignedIn>}
          </LostCodeGuard>
        )}
        screenOptions={({ route }) => ({
          ...stackOptions,
          animation: HISTORIES.includes(route.name) ? 'none' : undefined,
        })}
      >
        <Stack.Screen name="(tabs)" options={entryOptions} />
        <Stack.Screen name="(qel)" options={entryOptions} />
        <Stack.Screen name="welcome" options={entryOptions} />
      </Stack>
      {CrashOnRequest && <CrashOnRequest />}
    </>
  );
}

const OPEN_TO_ALL: readonly string[] = [
  // These lead to the sign-in by themselves, or are it.
  ...['(tabs)', '(qel)', 'welcome', '+not-found'],
  // Markets are the same for everybody, and links to one are shared.
  ...['qelmarket/[symbol]', 'qelspot/[index]', 'market/[symbol]', 'qsearch'],
];

/** Any page may be opened by its address, and a session may end on any. */
function ForSignedIn({ children }: { children: ReactNode }) {
  return useIsAuthenticated() ? children : <ToSignIn />;
}

/** One follows the other under the same header, as if only the list changed. */
const HISTORIES: readonly string[] = ['qdeposit-history', 'qwithdraw-history'];

const entryOptions = { gestureEnabled: false, animation: 'none' } as const;

const stackOptions = {
  headerShown: false,
  contentStyle: { backgroundColor: colors.bg.base },
  freezeOnBlur: true,
};
