/*
 * Pairs a real WalletConnect client with the sandbox's wallet app and drives both through login,
 * linking, refusal and the end of a session. One sandbox and one client serve all tests, so
 * sessions outlive the test that opened them. The helpers build on each other: pairing yields the
 * topic that signing needs, and the signature is then posted to the sandbox.
 */
import type { loginPaths } from '@contract/login';
import { SignClient } from '@walletconnect/sign-client';
import { getAddress } from 'viem/utils';
import { afterAll, beforeEach, expect, test } from 'vitest';
import { openTestSandbox } from '../testSandbox';

const { sandbox, control } = await openTestSandbox();
const client = await SignClient.init({
  relayUrl: sandbox.world.relayUrl,
  projectId: '1'.repeat(32),
  customStoragePrefix: 'app',
  logger: 'silent',
  telemetryEnabled: false,
});
client.core.verify.register = async () => '';
// A second after its start the client handles anew what it has not finished. The end of a session
// that it is busy with then would come twice, and fail.
Object.assign(client.engine, { processPendingMessageEvents: async () => {} });

afterAll(async () => {
  client.core.heartbeat.stop();
  await client.core.relayer.transportClose();
  await sandbox.close();
});

/**
 * Looked up at each call, because a reset of the world closes its wallet apps and puts new ones in
 * their place.
 */
const metamask = () => sandbox.world.wallets.app();

beforeEach(() => {
  metamask().thinkingMs = 0;
});

async function post(
  path: keyof loginPaths | '/v1/auth/wallet-link-external',
  body: object,
  token = '',
) {
  const response = await fetch(sandbox.origin + path, {
    method: 'POST',
    body: JSON.stringify(body),
    headers: { Authorization: `Bearer ${token}` },
  });
  const answer = (await response.json()) as Record<string, unknown>;
  // The status goes last, so that the HTTP code wins over a field of that name in the body.
  return { ...answer, status: response.status } as Record<string, unknown>;
}

async function pair() {
  const methods = ['personal_sign', 'eth_signTypedData_v4'];
  const { uri, approval } = await client.connect({
    optionalNamespaces: { eip155: { chains: ['eip155:421614'], methods, events: [] } },
  });
  // The pairing uri has a query of its own: unencoded, its first `&` would end the `uri` parameter
  // early.
  await post('/login/open', { link: `metamask://wc?uri=${encodeURIComponent(uri!)}` });
  // Settles once the wallet has answered, and rejects if it refuses, so the link has to be opened
  // before this is awaited.
  return approval();
}

function sign(topic: string, message: string, address: string) {
  // `personal_sign` takes the message first, as the hex of its UTF-8 bytes, and then the address:
  // `Hi` is sent as `0x4869`.
  const params = [`0x${Buffer.from(message).toString('hex')}`, address];
  const request = { method: 'personal_sign', params };
  return client.request<string>({ topic, chainId: 'eip155:421614', request });
}

test('whoever has signed the message of a wallet may link that wallet, and no other', async () => {
  const { topic, namespaces } = await pair();
  const address = getAddress(metamask().address);
  expect(namespaces.eip155!.accounts).toEqual([`eip155:421614:${address}`]);

  const wallet = { address, chainId: 'eip155:421614', walletClientType: 'metamask' };
  const { message } = await post('/login/siwe', { ...wallet, domain: 'a.test', uri: 'https://a' });
  const signed = { message, signature: await sign(topic, `${message}`, address) };
  const { token, wallets } = await post('/login/session', signed);
  expect(wallets).toEqual([]);
  // A signed message opens one session only: the same pair of message and signature is turned down
  // the second time.
  expect(await post('/login/session', signed)).toMatchObject({ status: 401 });

  const link = (walletAddress: string, by = `${token}`) =>
    post('/v1/auth/wallet-link-external', { walletAddress }, by);
  expect(await link(`0x${'1'.repeat(40)}`)).toMatchObject({ status: 403 });
  // The right address with another user's token fails too: what counts is who signed, not that
  // somebody did.
  expect(await link(address, 'mock:ann')).toMatchObject({ status: 403 });
  expect(await link(address)).toMatchObject({ status: 200, walletKind: 'external' });
});

test('a wallet refuses what it was told to, shows another address, and ends its sessions', async () => {
  await control('/control/wallet', { next: 'refuse' });
  await expect(pair()).rejects.toMatchObject({ code: 5000 });

  const address = `0x${'ab'.repeat(20)}`;
  await control('/control/wallet', { chainId: 1, address });
  const { topic, namespaces } = await pair();
  // The wallet shows chain 1 although the pairing asked for 421614. It writes addresses with their
  // checksum, hence `getAddress` here.
  expect(namespaces.eip155!.accounts).toEqual([`eip155:1:${getAddress(address)}`]);

  await control('/control/wallet', { end: true });
  // The end reaches this client through the relay, maybe after the control call has been answered,
  // so it is polled for.
  await expect.poll(() => client.session.keys).not.toContain(topic);
});
