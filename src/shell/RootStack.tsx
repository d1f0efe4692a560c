import { Stack } from 'expo-router/stack';
import { lazy, Suspense } from 'react';
import { useAuth } from '@/auth/authContext';
import { Blank } from '@/ui/loading/Blank';
import { colors } from '@/ui/tokens';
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

/** One follows the other under the same header, as if only the list changed. */
const HISTORIES: readonly string[] = ['qdeposit-history', 'qwithdraw-history'];

const entryOptions = { gestureEnabled: false, animation: 'none' } as const;

const stackOptions = {
  headerShown: false,
  contentStyle: { backgroundColor: colors.bg.base },
  freezeOnBlur: true,
};
