import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { EXTERNAL_SIGN_TIMEOUT_MS } from '@/core/timers/signatureDeadline';
import { keyValueStore } from '@/platform/keyValueStore';
import { validatedWithdrawTypedData } from '@/signing/documents/transferDocuments';
import { loginWithExternalWallet, reconnectExternalWallet } from './externalLogin';
import { externalSignerOf } from './externalSigners';
import { abortAllExternalSignRequests } from './externalSignRequests';
import { useExternalWalletSessionStore } from './externalWalletSessions';
import { fakeWallet, OWNER, signWith, STRANGER } from './testing/fakeWallet';

vi.mock('./signClient', () => import('./testing/fakeWallet'));
vi.mock('./walletPeers', () => import('./testing/fakeWallet'));
const { fetchUserRole, build } = vi.hoisted(() => ({
  fetchUserRole: vi.fn(),
  build: { projectId: '' },
}));
vi.mock('@/settings/externalWallets', async (original) => ({
  ...(await original<object>()),
  get WALLETCONNECT_PROJECT_ID() {
    return build.projectId;
  },
}));
vi.mock('@/venue/userAccount', () => ({ fetchUserRole }));

const WALLET = OWNER.address.toLowerCase();
const KEY = `vorlo.externalWalletSession.${WALLET}`;
const withdrawal = validatedWithdrawTypedData({ destination: WALLET, amount: '5', time: 1 });

const device = new Map<string, string>();
const service = {
  siweMessage: vi.fn(async () => 'Sign in'),
  loginWithSiwe: vi.fn((_answer: object, onSignedIn: () => Promise<void>) => onSignedIn()),
  assertNobodySignedIn: vi.fn(),
};
const signIn = () => loginWithExternalWallet('metamask', service);

beforeEach(() => {
  vi.clearAllMocks();
  service.assertNobodySignedIn.mockReset();
  fetchUserRole.mockResolvedValue('user');
  fakeWallet.reset();
  build.projectId = 'a'.repeat(32);
  device.clear();
  useExternalWalletSessionStore.setState({ byWallet: {} });
  vi.spyOn(keyValueStore, 'get').mockImplementation(async (key) => device.get(key) ?? null);
  vi.spyOn(keyValueStore, 'set').mockImplementation(
    async (key, text) => void device.set(key, text),
  );
  vi.spyOn(keyValueStore, 'remove').mockImplementation(async (key) => void device.delete(key));
});
afterEach(() => vi.useRealTimers());

test('a build without a project id says so', async () => {
  build.projectId = '';
  // The client of an earlier sign-in would do.
  vi.resetModules();
  const fresh = await import('./externalLogin');
  await expect(fresh.loginWithExternalWallet('metamask', service)).rejects.toThrow(
    "Wallet connections aren't configured in this build.",
  );
});

test('whoever holds the wallet is signed in, and the device keeps the session', async () => {
  expect(await signIn()).toBe(WALLET);
  expect(fakeWallet.links[0]).toBe('metamask://wc?uri=wc%3A1%402%3Fkey%3Da');
  expect(service.siweMessage).toHaveBeenCalledWith(
    {
      address: OWNER.address,
      chainId: 'eip155:421614',
      connectorType: 'wallet_connect',
      walletClientType: 'metamask',
    },
    expect.anything(),
  );
  const signature = await OWNER.signMessage({ message: 'Sign in' });
  expect(service.loginWithSiwe.mock.calls).toEqual([[{ signature }, expect.anything()]]);
  expect(JSON.parse(device.get(KEY)!)).toMatchObject({ address: WALLET, peerName: 'MetaMask' });
});

test('a service that lets its user in when the form has given up leaves them a wallet that signs', async () => {
  let letIn = async () => {};
  service.loginWithSiwe.mockImplementationOnce(async (_, onSignedIn) => {
    letIn = onSignedIn;
    throw new Error('The login service did not answer.');
  });
  await expect(signIn()).rejects.toThrow('did not answer');
  await expect(externalSignerOf(WALLET)).rejects.toThrow('Reconnect your wallet');
  await letIn();
  await expect(externalSignerOf(WALLET)).resolves.toBeDefined();
});

const agree = (change: object) => () =>
  void (fakeWallet.agreed = { ...fakeWallet.agreed, ...change });

test.each([
  [
    'another chain',
    agree({ accounts: [`eip155:1:${OWNER.address}`] }),
    'Please approve the connection on the Arbitrum Sepolia network.',
  ],
  ['no account', agree({ accounts: [] }), 'did not expose an Ethereum account'],
  ['no documents', agree({ methods: ['personal_sign'] }), 'cancelled'],
  ['a trading key', () => fetchUserRole.mockResolvedValue('agent'), 'is an API wallet (agent)'],
  ['a vault', () => fetchUserRole.mockResolvedValue('vault'), 'is a vault'],
  ['an unread role', () => fetchUserRole.mockRejectedValue(new Error()), 'nothing was signed'],
  [
    'somebody who signed in meanwhile',
    () =>
      service.assertNobodySignedIn.mockImplementation(() => {
        throw new Error('too late');
      }),
    'too late',
  ],
])('%s: the session ends, and nothing was signed', async (_, prepare, message) => {
  prepare();
  await expect(signIn()).rejects.toThrow(message);
  expect(fakeWallet.topics).toEqual([]);
  expect(fakeWallet.asked).toEqual([]);
  expect(device.size).toBe(0);
});

test('another wallet does not take the place of the one that an account is bound to', async () => {
  const bound = `0x${'ab'.repeat(20)}`;
  await expect(reconnectExternalWallet('metamask', bound)).rejects.toMatchObject({
    code: 'walletReconnectMismatch',
    params: { wallet: '0xabab…abab' },
  });
  expect(fakeWallet.topics).toEqual([]);
  expect((await reconnectExternalWallet('metamask', ` ${OWNER.address}`)).address).toBe(WALLET);
  expect(fakeWallet.asked).toEqual([]);
});

async function connectedSigner() {
  await signIn();
  fakeWallet.asked = [];
  return externalSignerOf(WALLET);
}

test('a document is signed by the wallet of the account', async () => {
  const { signTypedData, signMessage } = await connectedSigner();
  expect(await signTypedData(withdrawal)).toMatchObject({ v: expect.any(Number) });
  expect(fakeWallet.asked[0]!.params[0]).toBe(OWNER.address);
  expect(await signMessage('Grüße')).toBe(await OWNER.signMessage({ message: 'Grüße' }));
  await expect(signTypedData({ ...withdrawal })).rejects.toThrow('Refusing to sign');
  expect(fakeWallet.asked).toHaveLength(2);
});

test('what another account of the wallet app has signed goes nowhere', async () => {
  const { signTypedData, signMessage } = await connectedSigner();
  fakeWallet.answer = signWith(STRANGER);
  await expect(signTypedData(withdrawal)).rejects.toMatchObject({ code: 'walletAccountMismatch' });
  await expect(signMessage('text')).rejects.toMatchObject({ code: 'walletAccountMismatch' });
});

test.each([
  [{ code: 4001, message: 'no' }, { code: 'walletSignCancelled' }],
  [{ code: -32000, message: 'User denied the request' }, { code: 'walletSignCancelled' }],
  [{ code: -32603, message: 'Internal error' }, { message: 'Internal error' }],
])('a wallet that answers %o has signed nothing', async (answer, failure) => {
  const { signTypedData } = await connectedSigner();
  fakeWallet.answer = () => Promise.reject(answer);
  await expect(signTypedData(withdrawal)).rejects.toMatchObject(failure);
  expect(device.has(KEY)).toBe(true);
});

test('a silent wallet is given up after two minutes, or when its user leaves', async () => {
  const { signTypedData } = await connectedSigner();
  let answerLate!: (signature: string) => void;
  fakeWallet.answer = () => new Promise((resolve) => (answerLate = resolve));
  vi.useFakeTimers();
  let end: unknown = null;
  const silent = signTypedData(withdrawal).catch((error: unknown) => (end = error));
  await vi.advanceTimersByTimeAsync(EXTERNAL_SIGN_TIMEOUT_MS - 1);
  expect(end).toBeNull();
  await vi.advanceTimersByTimeAsync(1);
  await silent;
  expect(end).toMatchObject({ code: 'walletSignTimeout' });

  const left = [signTypedData(withdrawal), signTypedData(withdrawal)].map((signature) =>
    expect(signature).rejects.toMatchObject({ code: 'walletSignCancelled' }),
  );
  await vi.advanceTimersByTimeAsync(0);
  abortAllExternalSignRequests();
  answerLate(`0x${'1'.repeat(130)}`);
  await Promise.all(left);
});

test('the wallet app comes to the front once it has the request', async () => {
  const { signMessage } = await connectedSigner();
  fakeWallet.links = [];
  vi.useFakeTimers();
  fakeWallet.answer = () => new Promise(() => {});
  void signMessage('text').catch(() => {});
  await vi.advanceTimersByTimeAsync(249);
  expect(fakeWallet.links).toEqual([]);
  await vi.advanceTimersByTimeAsync(1);
  expect(fakeWallet.links).toEqual(['metamask://']);
  abortAllExternalSignRequests();
});

test.each([
  ['reported', () => fakeWallet.report('session_delete', { topic: fakeWallet.topics[0] })],
  [
    'found out by the next signature',
    async () => {
      const { signMessage } = await externalSignerOf(WALLET);
      fakeWallet.topics = [];
      fakeWallet.answer = () => Promise.reject(new Error('Record was recently deleted'));
      await expect(signMessage('text')).rejects.toThrow('Reconnect your wallet');
    },
  ],
])('a session that was ended in the wallet app is forgotten: %s', async (_, end) => {
  await signIn();
  await end();
  await expect.poll(() => device.size).toBe(0);
  await expect(externalSignerOf(WALLET)).rejects.toThrow('Reconnect your wallet');
});
