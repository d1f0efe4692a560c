import { ExpoRoot, router, Slot } from 'expo-router';
import { useEffect, type ComponentType } from 'react';
import { Text } from 'react-native';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { AuthContext, type AuthContextValue } from '@/auth/authContext';
import { useSignOut } from '@/auth/session/useSignOut';
import { reportError } from '@/core/reports/reports';
import { startI18n } from '@/i18n/start';
import { ErrorBoundary } from './crash/ErrorBoundary';
import { HomeRedirect } from './HomeRedirect';
import { RootStack } from './RootStack';
import { TabsGate } from './TabsGate';

vi.mock('@/core/reports/reports', () => ({ reportError: vi.fn(), reportDiag: vi.fn() }));
vi.mock('./workers/sessionWorkerList', () => ({ SESSION_WORKERS: [BrokenWorker, Worker] }));

const works = vi.fn<(what: 'starts' | 'ends') => void>();

function Worker() {
  useEffect(() => {
    works('starts');
    return () => works('ends');
  }, []);
  return null;
}

function BrokenWorker(): null {
  throw new Error('This worker is broken.');
}

beforeAll(() => void startI18n());

const session = createStore<Partial<AuthContextValue>>(() => ({}));
const pages = { isBroken: false };

/** The app's own stack and gate, around pages that only say their name. */
const files: Record<string, ComponentType> = {
  './_layout.tsx': Root,
  './(tabs)/_layout.tsx': TabsGate,
  './(tabs)/index.tsx': named('never drawn'),
  './(qel)/_layout.tsx': Slot,
  './(qel)/qhome.tsx': named('home'),
  './welcome.tsx': named('welcome'),
  './first.tsx': named('first page'),
  './second.tsx': SecondPage,
  './account.tsx': WayOut,
  './copies.tsx': HomeRedirect,
};

function Root() {
  return (
    <ErrorBoundary>
      <AuthContext value={useStore(session) as AuthContextValue}>
        <RootStack />
      </AuthContext>
    </ErrorBoundary>
  );
}

function SecondPage() {
  if (pages.isBroken) throw new Error('This page is broken.');
  return <Text>second page</Text>;
}

function WayOut() {
  const { run } = useSignOut();
  return <Text onPress={() => void run()}>sign out</Text>;
}

function named(name: string) {
  return function Page() {
    return <Text>{name}</Text>;
  };
}

const routes = Object.assign((file: string) => ({ default: files[file] }), {
  keys: () => Object.keys(files),
  resolve: (file: string) => file,
  id: 'app',
});

async function open(path: string) {
  history.replaceState(null, '', path);
  await render(<ExpoRoot context={routes as never} location={path} />);
}

const shown = (name: string) => expect.element(page.getByText(name)).toBeVisible();

const SIGNED_IN = { status: 'authenticated', email: 'a@b.c' } as const;

beforeEach(() => {
  works.mockClear();
  vi.mocked(reportError).mockClear();
  vi.spyOn(console, 'error').mockImplementation(() => {});
});

test('workers start with the session, whatever page is open, and end with it', async () => {
  session.setState({ status: 'loading' }, true);
  await open('/first');
  session.setState(SIGNED_IN, true);
  await shown('first page');
  await expect.poll(() => works.mock.calls).toEqual([['starts']]);
  router.push('/second');
  await shown('second page');
  expect(works.mock.calls).toEqual([['starts']]);
  // The other one broke, was told of, and the app went on.
  expect(reportError).toHaveBeenCalledOnce();

  session.setState({ status: 'unauthenticated' }, true);
  await expect.poll(() => works.mock.calls).toEqual([['starts'], ['ends']]);
});

test('the gate waits until it is known who is signed in', async () => {
  session.setState({ status: 'authenticated' }, true);
  await open('/');
  await expect.element(page.getByRole('progressbar')).toBeVisible();
  expect(location.pathname).toBe('/');
  session.setState({ status: 'authenticated', walletAddress: '0xab' }, true);
  await shown('home');
});

test('a page that broke is tried again, and not the start in its place', async () => {
  session.setState(SIGNED_IN, true);
  await open('/first');
  await shown('first page');
  pages.isBroken = true;
  router.push('/second?symbol=ETH');
  await shown('Something went wrong');

  pages.isBroken = false;
  await page.getByRole('button', { name: 'Try again' }).click();
  await shown('second page');
  expect(location.pathname + location.search).toBe('/second?symbol=ETH');
  // Once: the next way through the gate leads to the start again.
  router.replace('/');
  await shown('home');
});

test.each(['/copies', '/'])('a link to %s leads back to the tabs that are open', async (link) => {
  session.setState(SIGNED_IN, true);
  await open('/');
  await shown('home');
  router.push('/first');
  await shown('first page');
  router.push(link as never);
  await shown('home');
  expect(router.canGoBack()).toBe(false);
});

test('a sign-out waits for no service, and leaves no way back', async () => {
  const logout = () => {
    session.setState({ status: 'unauthenticated' });
    return new Promise<void>(() => {});
  };
  session.setState({ ...SIGNED_IN, logout }, true);
  await open('/');
  await shown('home');
  router.push('/first');
  await shown('first page');
  router.push('/account');
  await page.getByText('sign out').click();
  await shown('welcome');
  expect(router.canGoBack()).toBe(false);
});

test('a page opened by its address while nobody is signed in leads to the sign-in', async () => {
  session.setState({ status: 'unauthenticated' }, true);
  await open('/first');
  await shown('welcome');
  expect(router.canGoBack()).toBe(false);
});
