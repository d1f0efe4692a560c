import type { LoginAdapter, LoginUser } from '@contract/login';
import { useLayoutEffect, type ReactNode } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { api } from '@/core/backend/api';
import { getAuthToken } from '@/core/backend/authToken';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { ask, dialogStore } from '@/platform/dialogs';
import { keyValueStore } from '@/platform/keyValueStore';
import { secureStore } from '@/platform/secureStore';
import { validatedWithdrawTypedData } from '@/signing/documents/transferDocuments';
import { agentStoreKeys, beginScopedKeyOperation } from '@/signing/keys/agentKeyScope';
import { getAgentWalletStore } from '@/signing/keys/agentWalletStore';
import { useAuth, type AuthContextValue } from '../authContext';
import { LoginContext } from '../login/loginAdapter';
import { startAuth } from '../start';
import { linkPrimaryWalletWithRetry } from '../wallet/walletLink';
import { PrivyAuthBridge } from './PrivyAuthBridge';
import { registerSessionEndTask } from './sessionEnd';

vi.mock('../wallet/walletLink', async (original) => ({
  ...(await original<typeof import('../wallet/walletLink')>()),
  linkPrimaryWalletWithRetry: vi.fn(),
}));

const SIGNATURE = `0x${'ab'.repeat(64)}1b`;
const sessionEnd = vi.fn<(token: string | null) => Promise<void>>(async () => {});
registerSessionEndTask(sessionEnd);
startAuth();

interface Person {
  user: LoginUser;
  /** Of the wallet that the service keeps. */
  address?: string;
}

const person = (name: string, digit: string): Person => ({
  user: { id: name, linked_accounts: [{ type: 'email', address: `${name}@x.test` }] },
  address: `0x${digit.repeat(40)}`,
});
const ANNA = person('anna', 'a');
const BERT = person('bert', 'b');
/** Brings her own wallet. */
const CARA: Person = {
  user: { id: 'cara', linked_accounts: [{ type: 'wallet', address: `0x${'c'.repeat(40)}` }] },
};

/** A login service that hands out new objects at every look, as the real one does. */
const service = createStore<{ ready: boolean; who: Person | null; looks: number }>(() => ({
  ready: true,
  who: null,
  looks: 0,
}));
const logoutOfService = vi.fn<() => Promise<void>>();
const loginWithCode = vi.fn<() => Promise<void>>();
const wallet = vi.fn<(method: string) => Promise<unknown>>();
let walletStart: Promise<void> | undefined;

function FakeLogin({ children }: { children: ReactNode }) {
  const { ready, who } = useStore(service);
  const adapter = {
    ready,
    user: who && structuredClone(who.user),
    wallets: who?.address
      ? [
          {
            address: who.address,
            getProvider: async () => {
              await walletStart;
              return {
                request: async ({ method }: { method: string }) =>
                  method === 'eth_accounts' ? [who.address] : wallet(method),
              };
            },
          },
        ]
      : [],
    getAccessToken: async () => who && `token of ${who.user.id}`,
    loginWithCode,
    logout: logoutOfService,
  } as unknown as LoginAdapter;
  return <LoginContext value={adapter}>{children}</LoginContext>;
}

/** What the screens were told, drawing by drawing. */
let told: AuthContextValue[];
const now = () => told.at(-1)!;

function Screens() {
  const session = useAuth();
  told.push(session);
  useLayoutEffect(() => {
    // Every screen reads something private at once.
    if (session.subject) queryClient.setQueryData(queryKeys.positions, session.subject);
  }, [session.subject]);
  return null;
}

const start = () =>
  render(
    <FakeLogin>
      <PrivyAuthBridge>
        <Screens />
      </PrivyAuthBridge>
    </FakeLogin>,
  );

/** As patient as other expectations: by itself it gives up after a second. */
const until = (check: () => void) => vi.waitFor(check, 20_000);

async function startSignedIn() {
  service.setState({ who: ANNA });
  const app = await start();
  await until(() => expect(now().walletLinked).toBe(true));
  return app;
}

beforeEach(async () => {
  told = [];
  vi.clearAllMocks();
  localStorage.clear();
  queryClient.clear();
  service.setState({ ready: true, who: null });
  logoutOfService.mockImplementation(async () => service.setState({ who: null }));
  loginWithCode.mockImplementation(async () => service.setState({ who: BERT }));
  wallet.mockResolvedValue(SIGNATURE);
  walletStart = undefined;
  vi.mocked(linkPrimaryWalletWithRetry).mockResolvedValue();
});
afterEach(() => vi.useRealTimers());

test('a restored session is there without a reset, and its device can sign', async () => {
  queryClient.setQueryData(queryKeys.orders, 'anna');
  await startSignedIn();
  expect(now()).toMatchObject({
    status: 'authenticated',
    email: 'anna@x.test',
    subject: 'anna',
    walletAddress: ANNA.address,
  });
  expect(queryClient.getQueryData(queryKeys.orders)).toBe('anna');
  expect(sessionEnd).not.toHaveBeenCalled();
  expect(await getAuthToken()).toBe('token of anna');
  expect(beginScopedKeyOperation).not.toThrow();
});

test('another person is shown only when nothing of the last one is left', async () => {
  await startSignedIn();
  queryClient.setQueryData(queryKeys.orders, 'anna');
  queryClient.setQueryData(queryKeys.markets, 'everybody');
  const answer = ask({ title: 'Close your position?', buttons: [{ key: 'yes', label: 'Yes' }] });
  told = [];
  let whoSawTheOrdersGo: string | undefined;
  const stop = queryClient.getQueryCache().subscribe(({ type, query }) => {
    if (type === 'removed' && query.queryKey[0] === 'orders') whoSawTheOrdersGo = now().status;
  });

  service.setState({ who: BERT });
  await until(() => expect(now()).toMatchObject({ status: 'authenticated', subject: 'bert' }));
  stop();
  expect(told[0]).toMatchObject({ status: 'loading', subject: undefined, email: undefined });
  expect(whoSawTheOrdersGo).toBe('loading');
  expect(dialogStore.getState().open).toEqual([]);
  expect(await answer).toBeNull();
  expect(queryClient.getQueryData(queryKeys.markets)).toBe('everybody');
  expect(sessionEnd).toHaveBeenCalledExactlyOnceWith('token of anna');
  // What the new screens read is no more swept away with the rest.
  await until(() => expect(now().walletLinked).toBe(true));
  expect(queryClient.getQueryData(queryKeys.positions)).toBe('bert');
});

test('signers last as long as their wallet, whatever new objects the service hands out', async () => {
  await startSignedIn();
  const signer = now().signMessage;
  wallet.mockImplementation(async () => {
    service.setState({ looks: service.getState().looks + 1 });
    return SIGNATURE;
  });
  await expect(signer('hello')).resolves.toBe(SIGNATURE);
  expect(now().signMessage).toBe(signer);
  service.setState({ who: BERT });
  await until(() => expect(now().walletAddress).toBe(BERT.address));
  expect(now().signMessage).not.toBe(signer);
  await expect(signer('hello')).rejects.toThrow('no longer active');
});

test('a signature that comes home after a sign-out is a failure', async () => {
  await startSignedIn();
  let answer!: (signature: string) => void;
  wallet.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  const signature = now().signMessage('hello');
  await until(() => expect(wallet).toHaveBeenCalled());
  const signedOut = now().logout();
  answer(SIGNATURE);
  await expect(signature).rejects.toThrow('Signing session is no longer active');
  await signedOut;
  expect(now().status).toBe('unauthenticated');
  expect(sessionEnd).toHaveBeenCalledExactlyOnceWith('token of anna');
});

test('a document that no validator has seen is never shown to a wallet', async () => {
  await startSignedIn();
  wallet.mockClear();
  await expect(now().signTypedData({ domain: {} })).rejects.toThrow('Refusing to sign');
  expect(wallet).not.toHaveBeenCalled();
});

test.each([
  [new TypeError('Failed to fetch'), { code: 'terminal.venueUnreachableNothingSent' }],
  [new Error('User rejected the request'), { message: 'User rejected the request' }],
])('a wallet that fails with "%s" leaves words that a person can read', async (failure, told) => {
  await startSignedIn();
  wallet.mockRejectedValue(failure);
  const payout = { destination: ANNA.address!, amount: '40', time: 1_790_000_000_000 };
  const document = validatedWithdrawTypedData(payout);
  await expect(now().signTypedData(document)).rejects.toMatchObject(told);
});

test('a trading key that the device keeps makes a failed sign-out, which holds all the same', async () => {
  await startSignedIn();
  await getAgentWalletStore().getOrCreateAddress();
  vi.spyOn(secureStore, 'remove').mockRejectedValue(new Error('locked'));
  await expect(now().logout()).rejects.toThrow('trading key could not be deleted');
  vi.mocked(secureStore.remove).mockRestore();
  expect(now().status).toBe('unauthenticated');
  expect(logoutOfService).toHaveBeenCalledOnce();
});

test('a sign-out deletes the key of an earlier start at once, also while the wallet is silent', async () => {
  const { key } = agentStoreKeys({ subject: 'anna', wallet: ANNA.address! });
  await secureStore.set(key, '1'.padStart(64, '0'));
  let end!: () => void;
  walletStart = new Promise(() => {});
  sessionEnd.mockReturnValueOnce(new Promise((resolve) => (end = resolve)));
  service.setState({ who: ANNA });
  await start();
  await until(() => expect(now().status).toBe('authenticated'));
  const signedOut = now().logout();
  await until(async () => expect(await secureStore.get(key)).toBeNull());
  expect(now().status).toBe('authenticated');
  end();
  await signedOut;
});

test('a trading key that was just being written goes with its user all the same', async () => {
  await startSignedIn();
  const { slot } = beginScopedKeyOperation();
  const { remove } = secureStore;
  vi.spyOn(secureStore, 'remove').mockImplementationOnce(async (name) => {
    await remove(name);
    await secureStore.set(slot.key, '1'.padStart(64, '0'));
  });
  await now().logout();
  vi.mocked(secureStore.remove).mockRestore();
  expect(await secureStore.get(slot.key)).toBeNull();
});

test('whoever signs in after a sign-out can trade', async () => {
  await startSignedIn();
  await now().logout();
  expect(beginScopedKeyOperation).toThrow('Signing out');
  await now().completeEmailLogin('123456');
  await until(() => expect(now().walletLinked).toBe(true));
  expect(now().subject).toBe('bert');
  expect(beginScopedKeyOperation).not.toThrow();
});

test('whoever signs in is not taken for the one who signed out', async () => {
  await startSignedIn();
  sessionEnd.mockImplementationOnce(async () => service.setState({ who: null }));
  await now().logout();
  await now().completeEmailLogin('123456');
  await until(() => expect(now()).toMatchObject({ subject: 'bert', walletLinked: true }));
});

test('a sign-out that the service never answers holds all the same, also after a restart', async () => {
  const app = await startSignedIn();
  vi.useFakeTimers();
  logoutOfService.mockReturnValue(new Promise(() => {}));
  sessionEnd.mockReturnValue(new Promise(() => {}));
  const signedOut = expect(now().logout()).rejects.toThrow('did not answer');
  await vi.advanceTimersByTimeAsync(3000 + 10_000);
  await signedOut;
  vi.useRealTimers();
  expect(now().status).toBe('unauthenticated');
  expect(await getAuthToken()).toBeNull();

  await app.unmount();
  told = [];
  await start();
  await until(() => expect(now().status).toBe('unauthenticated'));
  expect(told.map(({ subject }) => subject)).not.toContain('anna');
  // Tried again with the start; once it succeeds, the device forgets.
  expect(logoutOfService).toHaveBeenCalledTimes(2);
  service.setState({ who: null });
  await until(async () => expect(await keyValueStore.keys()).toEqual([]));
});

test('the device remembers a sign-out from its start, should the app be closed meanwhile', async () => {
  await startSignedIn();
  let end!: () => void;
  sessionEnd.mockReturnValue(new Promise((resolve) => (end = resolve)));
  const signedOut = now().logout();
  await until(async () => expect(await keyValueStore.keys()).toHaveLength(1));
  expect(now().status).toBe('authenticated');
  end();
  await signedOut;
});

test('a sign-in that nobody answers frees the form, and still counts when it comes', async () => {
  await startSignedIn();
  logoutOfService.mockRejectedValue(new Error('no network'));
  await expect(now().logout()).rejects.toThrow('no network');
  let letIn!: () => void;
  loginWithCode.mockReturnValue(new Promise((resolve) => (letIn = resolve)));
  vi.useFakeTimers();
  const signedIn = expect(now().completeEmailLogin('123456')).rejects.toThrow('did not answer');
  await vi.advanceTimersByTimeAsync(30_000);
  await signedIn;
  vi.useRealTimers();

  service.setState({ who: BERT });
  letIn();
  await until(() => expect(now()).toMatchObject({ status: 'authenticated', subject: 'bert' }));
});

test('a service that does not say who was signed in keeps nobody from signing in', async () => {
  service.setState({ ready: false });
  vi.useFakeTimers();
  await start();
  expect(now().status).toBe('loading');
  await vi.advanceTimersByTimeAsync(15_000);
  vi.useRealTimers();
  await until(() => expect(now().status).toBe('unauthenticated'));
  await now().completeEmailLogin('123456');
  await until(() => expect(now()).toMatchObject({ status: 'authenticated', subject: 'bert' }));
});

test('a wallet that the backend does not take yet is tried again, and said to be', async () => {
  vi.mocked(linkPrimaryWalletWithRetry).mockRejectedValueOnce(new Error('503'));
  service.setState({ who: ANNA });
  vi.useFakeTimers({ shouldAdvanceTime: true });
  await start();
  await until(() => expect(now().error).toBe('Finishing setup…'));
  expect(now()).toMatchObject({ status: 'authenticated', walletLinked: false });
  await vi.advanceTimersByTimeAsync(10_000);
  await until(() => expect(now().walletLinked).toBe(true));
  expect(now().error).toBeUndefined();
});

test('a wallet of its own that the backend refuses is not tried again, and the reason is shown', async () => {
  const error = { error: { code: 'FORBIDDEN', message: 'Not your wallet.' } };
  const post = vi.spyOn(api, 'POST');
  post.mockResolvedValue({ error, response: { status: 403 } } as never);
  service.setState({ who: CARA });
  await start();
  await until(() => expect(now().error).toBe('Not your wallet.'));
  expect(now()).toMatchObject({ status: 'authenticated', walletLinked: false });
  expect(linkPrimaryWalletWithRetry).not.toHaveBeenCalled();
  expect(post).toHaveBeenCalledExactlyOnceWith('/v1/auth/wallet-link-external', {
    body: { walletAddress: `0x${'c'.repeat(40)}` },
  });
  await expect(now().signMessage('text')).rejects.toThrow('Reconnect your wallet');
  post.mockRestore();
});
