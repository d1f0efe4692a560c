/*
 * Runs the secure key store together with the account binding it depends on. A typical test signs
 * in, makes a key and then changes the account or the way the store answers. Two of them hold a
 * read of the key open while the account changes, to show that an overtaken operation ends in an
 * error and not in a signature.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { buildCancelAction } from '../actions/orderActions';

const ALICE = { subject: 'did:privy:alice', wallet: `0x${'aa'.repeat(20)}` };
const BOB = { subject: 'did:privy:bob', wallet: `0x${'bb'.repeat(20)}` };
const SIGNING_OUT = 'Signing out — this device can no longer sign for the previous session';
const CHANGED = 'The signed-in account changed during signing. Sign in again.';

const action = buildCancelAction({ cancels: [{ assetIndex: 0, oid: 7 }] });

// The bindings of a running app are one set, so every test starts an app of its own.
async function startApp() {
  // The binding lives in module variables, which the reset discards. The imports must follow it,
  // so that the spies act on the same secureStore that the new store uses.
  vi.resetModules();
  const scope = await import('./agentKeyScope');
  const { SecureAgentWalletStore } = await import('./agentWalletStore');
  const { secureStore } = await import('@/platform/secureStore');
  const store = new SecureAgentWalletStore();
  // The epoch comes first: a scope set without a new one cannot end a teardown.
  const signIn = async (account: typeof ALICE) => {
    scope.noteNewAuthSessionEpoch();
    await scope.setAgentKeyScope(account);
  };
  /** Holds back the next read of the key until `release`. */
  const holdNextRead = () => {
    let release!: () => void;
    const held = new Promise<void>((resolve) => (release = resolve));
    const read = secureStore.get.bind(secureStore);
    // The value is read before the wait, so the held operation has a real key in hand when it goes
    // on. Only the check after the read can then stop it.
    vi.spyOn(secureStore, 'get').mockImplementationOnce(async (name) => {
      const text = await read(name);
      await held;
      return text;
    });
    return release;
  };
  return { ...scope, store, secureStore, signIn, holdNextRead, sign: store.signer().signAction };
}

let app: Awaited<ReturnType<typeof startApp>>;
beforeEach(async () => {
  app = await startApp();
});

test('a scope has one id, whatever its blanks and letter case', () => {
  // The first 32 hex digits of a hash over the trimmed, lower-case pair. If the id changed, keys
  // already stored would be out of reach.
  const id = '3b18d5358ed8a5d1a2129b81989b6cae';
  const wallet = `0x${'AB'.repeat(20)}`;
  expect(app.agentKeyScopeId({ subject: ' did:privy:ABC ', wallet })).toBe(id);
  expect(app.agentKeyScopeId({ subject: 'did:privy:abc', wallet: wallet.toLowerCase() })).toBe(id);
});

test('the key is made once, and its address is kept beside it', async () => {
  await app.signIn(ALICE);
  expect(await app.store.peekAddress()).toBeNull();
  await expect(app.sign(action, 1)).rejects.toThrow('No agent key on this device.');

  const address = await app.store.getOrCreateAddress();
  const slot = app.agentStoreKeys(ALICE);
  expect(await app.secureStore.get(slot.addr)).toBe(address);
  // The address entry is derived: a wrong one is overwritten from the key, and the key stays.
  await app.secureStore.set(slot.addr, 'something else');
  expect(await app.store.getOrCreateAddress()).toBe(address);
  expect(await app.secureStore.get(slot.addr)).toBe(address);
  expect(await app.store.peekAddress()).toBe(address);
  expect((await app.sign(action, 1)).r).toMatch(/^0x[0-9a-f]{64}$/);
});

test('without an account nothing is signed', async () => {
  await app.signIn({ ...ALICE, wallet: ' ' });
  expect(app.getAgentKeyScope()).toBeNull();
  await expect(app.store.getOrCreateAddress()).rejects.toThrow('No signed-in account');
});

test('a store that cannot be read is not one without a key', async () => {
  await app.signIn(ALICE);
  await app.store.getOrCreateAddress();
  vi.spyOn(app.secureStore, 'get').mockRejectedValue(new Error('locked'));
  const write = vi.spyOn(app.secureStore, 'set');
  await expect(app.store.getOrCreateAddress()).rejects.toThrow('locked');
  await expect(app.sign(action, 1)).rejects.toThrow('locked');
  // Taking the failed read for a missing key would overwrite the one that is there.
  expect(write).not.toHaveBeenCalled();
});

test('a signature that a sign-out overtakes does not come out', async () => {
  await app.signIn(ALICE);
  await app.store.getOrCreateAddress();
  const release = app.holdNextRead();
  // Not awaited: signAction runs up to the held read at once, so the sign-out falls between its
  // start and its check.
  const signature = app.sign(action, 1);
  app.beginAuthTeardown();
  release();
  await expect(signature).rejects.toThrow(SIGNING_OUT);
});

test('a signature that another account overtakes does not come out', async () => {
  await app.signIn(ALICE);
  await app.store.getOrCreateAddress();
  const release = app.holdNextRead();
  const signature = app.sign(action, 1);
  // This does not raise the generation; the check fails because the slot is now that of another
  // account. Alice's key is deleted too, but the held read already has it.
  await app.setAgentKeyScope(BOB);
  release();
  await expect(signature).rejects.toThrow(CHANGED);
});

test('only a new session ends a teardown', async () => {
  await app.signIn(ALICE);
  app.beginAuthTeardown();
  // The session epoch is still 1, as it was when the teardown began, so the teardown goes on. The
  // next signIn raises it to 2.
  await app.setAgentKeyScope(ALICE);
  await expect(app.store.getOrCreateAddress()).rejects.toThrow(SIGNING_OUT);
  await app.signIn(BOB);
  await expect(app.store.getOrCreateAddress()).resolves.toMatch(/^0x/);
});

test('a key does not outlive its account', async () => {
  await app.signIn(ALICE);
  const first = await app.store.getOrCreateAddress();
  await app.signIn(BOB);
  const slot = app.agentStoreKeys(ALICE);
  expect(await app.secureStore.get(slot.key)).toBeNull();
  expect(await app.secureStore.get(slot.addr)).toBeNull();
  await app.signIn(ALICE);
  expect(await app.store.getOrCreateAddress()).not.toBe(first);
});

test('a binding that a newer one overtook changes nothing', async () => {
  await app.signIn(ALICE);
  const address = await app.store.getOrCreateAddress();
  // This answers 1 and the next call makes it 2, so a binding that began under 1 returns before it
  // touches anything.
  const generation = app.invalidateAgentKeyBindings();
  app.invalidateAgentKeyBindings();
  await app.setAgentKeyScope(BOB, { generation });
  expect(app.getAgentKeyScope()).toEqual(ALICE);
  expect(await app.store.peekAddress()).toBe(address);
});

test('keys of the time before scopes are deleted, never used', async () => {
  await app.secureStore.set('vorlo.agent.privkey', '1'.padStart(64, '0'));
  await app.signIn(ALICE);
  expect(await app.store.hasKey()).toBe(false);
  expect(await app.secureStore.get('vorlo.agent.privkey')).toBeNull();
});
