import type { SandboxSession } from '@contract/login';
import {
  afterAll,
  beforeAll,
  beforeEach,
  describe,
  expect,
  onTestFinished,
  test,
  vi,
} from 'vitest';
import { startSandbox, type Sandbox } from '../../sandbox/start';

let sandbox: Sandbox;
let app: Awaited<ReturnType<typeof loadApp>>;

/** The build's hosts are fixed when its modules load, so the sandbox has to be there first. */
async function loadApp() {
  return {
    ...(await import('@/core/backend/api')),
    ...(await import('@/core/backend/authToken')),
    ...(await import('@/core/intentSession')),
    ...(await import('@/core/reports/reports')),
    ...(await import('@/signing/actions/accountActions')),
    ...(await import('@/signing/keys/agentKeyScope')),
    ...(await import('@/signing/keys/agentWalletStore')),
    ...(await import('@/signing/actions/clientOrderId')),
    ...(await import('@/signing/keys/mockAgentWalletStore')),
    ...(await import('@/signing/actions/orderActions')),
    ...(await import('@/signing/keys/signature')),
    ...(await import('@/signing/documents/transferDocuments')),
    ...(await import('@/signing/documents/userSignedAction')),
    ...(await import('@/signing/documents/validatedTypedData')),
    ...(await import('@/execution/permission/accountTypeSwitch')),
    ...(await import('@/execution/permission/agentApproval')),
    ...(await import('@/execution/permission/builderFee')),
    ...(await import('@/execution/permission/submitWithAgent')),
    ...(await import('@/execution/posting/exchange')),
    ...(await import('@/execution/permission/masterReferral')),
    ...(await import('@/execution/posting/nonce')),
    ...(await import('@/execution/posting/venueEvidence')),
    ...(await import('@/execution/posting/venueSubmits')),
    ...(await import('@/platform/secureStore')),
  };
}

beforeAll(async () => {
  sandbox = await startSandbox({ isTicking: false });
  vi.stubEnv('EXPO_PUBLIC_API_BASE_URL', sandbox.origin);
  vi.stubEnv('EXPO_PUBLIC_HL_TESTNET_API', sandbox.origin);
  vi.stubEnv('EXPO_PUBLIC_HL_TESTNET', 'true');
  vi.stubEnv('EXPO_PUBLIC_BUILDER_ADDRESS', sandbox.world.options.builder.address);
  app = await loadApp();
  app.setReportDevice(() => ({ platform: 'android' }));
});
beforeEach(async () => {
  sandbox.world.reset();
  await signIn('ann@example.org');
});
afterAll(async () => {
  vi.unstubAllEnvs();
  await sandbox.close();
});

let wallet = '';
let token = '';
/** The main wallet of whoever is signed in, as the login service holds it. */
const signTypedData = vi.fn(async (document: object) =>
  app.splitSignature(
    await askWallet('eth_signTypedData_v4', [wallet, app.typedDataText(document)]),
  ),
);

async function post(path: string, body: object): Promise<never> {
  const response = await fetch(sandbox.origin + path, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
    body: JSON.stringify(body),
  });
  if (!response.ok) throw new Error(`${path}: ${response.status} ${await response.text()}`);
  return response.json() as Promise<never>;
}

async function askWallet(method: string, params: string[]): Promise<string> {
  return ((await post('/login/wallet', { method, params })) as { result: string }).result;
}

async function signIn(email: string) {
  signTypedData.mockReset();
  const session: SandboxSession = await post('/login/session', { email, code: '123456' });
  token = session.token;
  wallet = session.wallets[0]!;
  app.setAuthTokenProvider(() => session.token);
  const { subject, nonce, chainId } = await app.answerOf(app.api.POST('/v1/auth/wallet-challenge'));
  const text = `Vorlo wallet link\nsubject: ${subject}\nnonce: ${nonce}\nchain: ${chainId}`;
  const hex = `0x${Buffer.from(text).toString('hex')}`;
  const signature = await askWallet('personal_sign', [hex, wallet]);
  await app.answerOf(
    app.api.POST('/v1/auth/session', {
      body: { walletAddress: wallet, provider: 'privy', nonce, signature },
    }),
  );
  app.invalidateAgentKeyBindings();
  app.noteNewAuthSessionEpoch();
  await app.setAgentKeyScope({ subject, wallet });
  await app.getAgentWalletStore().clear();
}

const setAccount = (fields: object) => control('account', { address: wallet, ...fields });

const venueState = async () =>
  (
    (await control('state', { address: wallet })) as {
      venue: {
        agents: { address: string; name: string }[];
        builderFees: Record<string, unknown>;
        mode: string;
      };
    }
  ).venue;

async function control(path: string, body: object): Promise<unknown> {
  const response = await fetch(`${sandbox.controlOrigin}/control/${path}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });
  return response.json();
}

const requestsTo = (path: string) =>
  sandbox.world.log.since(0).filter((request) => request.path === path);

const PREPARE = '/v1/hyperliquid/approve-agent/prepare';
const SUBMIT = '/v1/hyperliquid/approve-agent/submit';

const btc = { assetIndex: 0, isBuy: true, size: '0.001', reduceOnly: false };

async function trade(action: Parameters<typeof app.postExchange>[0], lifeMs?: number) {
  const nonce = app.nextNonce();
  const expiresAfter = lifeMs && nonce + lifeMs;
  const signature = await app
    .getAgentWalletStore()
    .signer()
    .signAction(action, nonce, expiresAfter);
  return app.postExchange(action, nonce, signature, expiresAfter);
}

test('after one approval the device signs whatever the venue offers', async () => {
  const { address } = await app.approveAgent(signTypedData);
  expect((await venueState()).agents).toMatchObject([{ address, name: 'vorlo' }]);

  const ok = { status: 'ok' };
  expect(
    await trade(app.buildUpdateLeverageAction({ assetIndex: 0, isCross: false, leverage: 10 })),
  ).toMatchObject(ok);
  expect(await trade(app.buildOrderAction({ ...btc, price: '97500' }), 90_000)).toMatchObject({
    response: { data: { statuses: [{ filled: { totalSz: '0.001' } }] } },
  });
  // From 2^32 on many encoders write another number than the venue.
  expect(
    await trade(app.buildUpdateIsolatedMarginAction({ assetIndex: 0, amountUsd: 5000 }), 90_000),
  ).toEqual({ status: 'err', response: expect.stringContaining('Insufficient margin') });

  const resting = app.buildOrderAction({
    ...btc,
    price: '90000',
    tif: 'Gtc',
    cloid: app.generateCloid(),
  });
  const answer = (await trade(resting, 90_000)) as {
    response: { data: { statuses: [{ resting: { oid: number } }] } };
  };
  const { oid } = answer.response.data.statuses[0].resting;
  const cancel = app.buildCancelAction({ cancels: [{ assetIndex: 0, oid }] });
  expect(await trade(cancel)).toMatchObject({ response: { data: { statuses: ['success'] } } });

  const { signAction } = app.getAgentWalletStore().signer();
  expect(await app.submitSetReferrer('VORLO', signAction)).toEqual({ ok: true });
  expect(await app.submitAgentSetAbstraction('u', signAction)).toEqual({ ok: true });
  expect((await venueState()).mode).toBe('unifiedAccount');
});

test('two screens that ask at once get one key and one approval', async () => {
  const [first, second] = await Promise.all([
    app.approveAgent(signTypedData),
    app.approveAgent(signTypedData),
  ]);
  expect(first.address).toBe(second.address);
  expect(signTypedData).toHaveBeenCalledTimes(1);
  expect(requestsTo(SUBMIT)).toHaveLength(1);
});

test('who waits for an approval does not get it in the name of the next user', async () => {
  signTypedData.mockImplementationOnce(async () => {
    app.invalidateAgentKeyBindings();
    throw new Error('signed out');
  });
  const [first, second] = await Promise.allSettled([
    app.approveAgent(signTypedData),
    app.approveAgent(signTypedData),
  ]);
  expect(first).toMatchObject({ reason: { message: 'signed out' } });
  expect(second).toMatchObject({ reason: { name: 'IntentSessionChangedError' } });
  expect(requestsTo(PREPARE)).toHaveLength(1);
});

test.each<[string, object, string]>([
  [
    'another agent',
    { message: { agentAddress: `0x${'ee'.repeat(20)}` } },
    'message.agentAddress: expected',
  ],
  ['another chain', { domain: { chainId: 42161 } }, 'domain.chainId: the server built this'],
  ['one more field', { message: { extra: 1 } }, 'message.extra: unexpected field'],
])('the wallet never sees a document with %s', async (_, typedData, mismatch) => {
  sandbox.world.faults.add({ on: 'backend', match: PREPARE, reply: { patch: { typedData } } });
  await expect(app.approveAgent(signTypedData)).rejects.toThrow(mismatch);
  expect(signTypedData).not.toHaveBeenCalled();
});

test('the fee is approved for the own builder, and never above the cap', async () => {
  const match = '/v1/hyperliquid/approve-builder-fee/prepare';
  const patch = { typedData: { message: { maxFeeRate: '0.07%' } } };
  sandbox.world.faults.add({ on: 'backend', match, reply: { patch } });
  await expect(app.approveBuilderFee(signTypedData)).rejects.toThrow(
    'exceeds the 0.06% (6 bps) cap',
  );
  expect(signTypedData).not.toHaveBeenCalled();
  await app.approveBuilderFee(signTypedData);
  expect(Object.keys((await venueState()).builderFees)).toEqual([
    sandbox.world.options.builder.address,
  ]);
});

test('a wallet that refuses costs nothing: the next attempt approves the same key', async () => {
  signTypedData.mockRejectedValueOnce(new Error('User rejected the request'));
  await expect(app.approveAgent(signTypedData)).rejects.toThrow('User rejected');
  expect(requestsTo(SUBMIT)).toHaveLength(0);
  const key = await app.getAgentWalletStore().peekAddress();
  // An order signed with it would be refused, and have the key thrown away.
  expect(await app.hasApprovedKey()).toBe(false);
  expect(await app.approveAgent(signTypedData)).toMatchObject({ status: 'approved', address: key });
  expect(await app.hasApprovedKey()).toBe(true);
});

/** As the backend answers the second submission of a key. */
const usedBefore = (execute: boolean) => {
  const error = { code: 'AGENT_KEY_REUSED', message: 'Used before.', retryable: true };
  const reply = { status: 409, body: { error } };
  sandbox.world.faults.add({ on: 'backend', match: SUBMIT, execute, reply });
  return { code: error.code };
};

test('a key that the venue will not take again makes room for a new one', async () => {
  const refusal = usedBefore(false);
  await expect(app.approveAgent(signTypedData)).rejects.toMatchObject(refusal);
  await app.approveAgent(signTypedData);
  const keys = requestsTo(SUBMIT).map(
    ({ body }) => (body as { agentAddress: string }).agentAddress,
  );
  expect(new Set(keys).size).toBe(2);
});

test('a key that the device no longer gives out makes room for a new one', async () => {
  const { address } = await app.approveAgent(signTypedData);
  const { get, remove } = app.secureStore;
  onTestFinished(() => void vi.restoreAllMocks());
  const lost = vi.spyOn(app.secureStore, 'get').mockRejectedValue(new Error('Could not decrypt.'));
  vi.spyOn(app.secureStore, 'remove').mockImplementation(async (entry) => {
    lost.mockImplementation(get);
    await remove(entry);
  });
  expect(await app.hasApprovedKey()).toBe(false);
  const next = await app.approveAgent(signTypedData);
  expect(next.address).not.toBe(address);
  expect(await app.hasApprovedKey()).toBe(true);
});

test('a key whose approval was sent twice by the HTTP client stays', async () => {
  usedBefore(true);
  const { address } = await app.approveAgent(signTypedData);
  expect(await app.getAgentWalletStore().peekAddress()).toBe(address);
});

test('whoever signs in before that answer keeps their key', async () => {
  const refusal = usedBefore(false);
  let key: string | null = null;
  signTypedData.mockImplementationOnce(async () => {
    await signIn('bob@example.org');
    key = await app.getAgentWalletStore().getOrCreateAddress();
    return app.mockMainWalletSignature();
  });
  await expect(app.approveAgent(signTypedData)).rejects.toMatchObject(refusal);
  expect(await app.getAgentWalletStore().peekAddress()).toBe(key);
});

describe('a request that the venue refuses for its key', () => {
  const buy = () => trade(app.buildOrderAction({ ...btc, price: '97500' }));
  const submit = (attempt = buy, mayApprove = true) =>
    app.submitWithAgent(
      {
        what: 'order',
        submit: attempt,
        refusalOf: ({ status, response }) => (status === 'err' ? (response as string) : null),
        mayApprove,
      },
      {
        owner: {
          wallet,
          generation: app.currentIntentSessionGeneration(),
          isSignedIn: () => true,
        },
        async ensureAgent(assertStillOwner) {
          if (await app.hasApprovedKey()) return;
          await app.approveAgent(signTypedData, assertStillOwner);
        },
      },
    );
  const ok = { status: 'ok' };
  const deviceKey = () => app.getAgentWalletStore().peekAddress();

  test('goes out again with a new one, and so does whatever was tapped beside it', async () => {
    const { address } = await app.approveAgent(signTypedData);
    await setAccount({ dropAgents: true });
    expect(await Promise.all([submit(), submit(), submit()])).toMatchObject([ok, ok, ok]);
    expect(await deviceKey()).not.toBe(address);
    expect(signTypedData).toHaveBeenCalledTimes(2);
  });

  test('finds the next key where an approval has run out, and the wallet is asked once', async () => {
    const { address } = await app.approveAgent(signTypedData);
    await setAccount({ dropAgents: true });
    const attempt = vi.fn(buy).mockImplementationOnce(async () => {
      const refused = await buy();
      await app.approveAgent(signTypedData);
      return refused;
    });
    expect(await submit(attempt)).toMatchObject(ok);
    expect(signTypedData).toHaveBeenCalledTimes(2);
    expect(await deviceKey()).not.toBe(address);
  });

  test('stays refused where the wallet must not be asked', async () => {
    const { address } = await app.approveAgent(signTypedData);
    await setAccount({ dropAgents: true });
    expect(await submit(buy, false)).toMatchObject({ status: 'err' });
    expect(await deviceKey()).toBe(address);
  });

  test('does not cost a key that was approved since, and waits for its approval', async () => {
    signTypedData.mockRejectedValueOnce(new Error('User rejected the request'));
    await expect(app.approveAgent(signTypedData)).rejects.toThrow('User rejected');
    const key = await deviceKey();
    const attempt = vi.fn(buy).mockImplementationOnce(async () => {
      const refused = await buy();
      void app.approveAgent(signTypedData);
      return refused;
    });
    expect(await submit(attempt)).toMatchObject(ok);
    void app.approveAgent(signTypedData);
    expect(await submit(buy, false)).toMatchObject(ok);
    expect(attempt).toHaveBeenCalledTimes(2);
    expect(await deviceKey()).toBe(key);
  });

  test('changes nothing when the key is that of a stranger', async () => {
    const { address } = await app.approveAgent(signTypedData);
    const response = `User or API Wallet 0x${'ee'.repeat(20)} does not exist`;
    const attempt = vi.fn(async () => ({ status: 'err', response }));
    expect(await submit(attempt)).toMatchObject({ response });
    expect(attempt).toHaveBeenCalledTimes(1);
    expect(await deviceKey()).toBe(address);
    await expect
      .poll(() => sandbox.world.log.peekReports())
      .toMatchObject([{ name: 'venue_signer_mismatch' }]);
  });
});

test('documents that name no domain fields are signed for the right domain', async () => {
  const time = app.nextNonce();
  const document = app.validatedWithdrawTypedData({ destination: wallet, amount: '10', time });
  const action = app.userSignedAction('withdraw3', document);
  const signature = await signTypedData(document);
  expect(await app.submitUserSignedToVenue(action, time, signature)).toEqual({ ok: true });
});

test('the main wallet may switch the account too', async () => {
  expect(await app.submitUserSetAbstraction(wallet, signTypedData)).toEqual({ ok: true });
  expect((await venueState()).mode).toBe('unifiedAccount');
});

test('evidence is dated by the clock of the venue', async () => {
  const ahead = 3_600_000;
  sandbox.world.clockOffsetMs = ahead;
  const before = Date.now();
  const read = { type: 'userRole', user: wallet };
  const { answer, clockSample, observedAtMs } = await app.postVenueInfoBounded(read);
  expect(answer).toEqual({ role: 'user' });
  expect(clockSample!.serverMs).toBeGreaterThan(before + ahead - 1000); // the header has whole seconds
  expect(observedAtMs).toBeLessThan(clockSample!.serverMs);

  sandbox.world.faults.add({ on: 'venue', execute: false, reply: { status: 429 } });
  await expect(app.postVenueInfoBounded(read)).rejects.toMatchObject({ httpStatus: 429 });
});

describe('on a device that keeps its records', () => {
  const device = new Map<string, string>();
  beforeEach(async () => {
    device.clear();
    const { keyValueStore } = await import('@/platform/keyValueStore');
    vi.spyOn(keyValueStore, 'get').mockImplementation(async (key) => device.get(key) ?? null);
    vi.spyOn(keyValueStore, 'set').mockImplementation(async (k, text) => void device.set(k, text));
  });

  test('a new user is moved to the unified mode, once', async () => {
    await app.judgeAccountTypeEligibility(wallet, () => {});
    await app.approveAgent(signTypedData);
    await app.judgeAccountTypeEligibility(wallet, () => {});
    await app.runAccountTypeStep(wallet, () => {});
    expect((await venueState()).mode).toBe('unifiedAccount');
    await app.runAccountTypeStep(wallet, () => {});
    expect(requestsTo('/exchange')).toHaveLength(1);
  });

  test.each<[string, object, boolean]>([
    ['who traded from another phone', {}, true],
    ['who chose a mode already', { mode: 'disabled' }, false],
  ])('a user %s keeps the account as it is', async (_, account, wasApproved) => {
    if (wasApproved) await app.approveAgent(signTypedData);
    await setAccount(account);
    const { mode } = await venueState();
    await app.judgeAccountTypeEligibility(wallet, () => {});
    await app.approveAgent(signTypedData);
    await app.runAccountTypeStep(wallet, () => {});
    expect((await venueState()).mode).toBe(mode);
  });

  test('the referrer is named once', async () => {
    sandbox.world.flags.hlMasterReferralCode = 'VORLO';
    await app.attachMasterReferral(); // without a key nothing is signed, and nothing fails
    await app.approveAgent(signTypedData);
    await app.attachMasterReferral();
    await app.attachMasterReferral();
    expect(requestsTo('/exchange')).toMatchObject([{ body: { action: { code: 'VORLO' } } }]);
  });

  test('a sign-out leaves the referrer to be named for the next user', async () => {
    sandbox.world.flags.hlMasterReferralCode = 'VORLO';
    await app.approveAgent(signTypedData);
    const store = app.getAgentWalletStore();
    const { signAction } = store.signer();
    vi.spyOn(store, 'signer').mockReturnValueOnce({
      signAction(...action) {
        app.advanceIntentSession();
        return signAction(...action);
      },
    });
    await app.attachMasterReferral();
    expect([...device.keys()]).not.toContain(app.REFERRAL_ATTACHED_KEY);
  });
});
