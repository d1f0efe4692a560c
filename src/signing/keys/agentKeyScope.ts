import { keccak_256 } from '@noble/hashes/sha3.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { secureStore } from '@/platform/secureStore';

/** The signed-in account that a trading key belongs to. */
export interface AgentKeyScope {
  subject: string;
  wallet: string;
}

const KEY_ENTRY = 'vorlo.agent.privkey';
const ADDRESS_ENTRY = 'vorlo.agent.address';

const SIGNING_OUT =
  'Signing out — this device can no longer sign for the previous session. Sign in again.';

let scope: AgentKeyScope | null = null;
/** Whatever began under an older one is void. */
let generation = 0;
/** Counts the sessions that the login service reported. */
let sessionEpoch = 0;
/** The epoch in which the sign-out began that is under way. */
let teardownEpoch: number | null = null;

export const getAgentKeyScope = (): AgentKeyScope | null => scope;

export function agentKeyScopeId({ subject, wallet }: AgentKeyScope): string {
  const owner = [subject, wallet].map((part) => part.trim().toLowerCase()).join('|');
  return bytesToHex(keccak_256(utf8ToBytes(owner))).slice(0, 32);
}

/** The names of the scope's entries in the secure store. */
export const agentStoreKeys = (owner: AgentKeyScope) => slotOf(agentKeyScopeId(owner));

const slotOf = (scopeId: string) => ({
  key: `${KEY_ENTRY}.${scopeId}`,
  addr: `${ADDRESS_ENTRY}.${scopeId}`,
});

/**
 * Binds the trading key to whoever is signed in, or to nobody. A key never outlives its account's
 * binding: coming back to an earlier account needs a new approval.
 * @param options.generation as read when the caller began; a newer binding wins over an older one
 */
export async function setAgentKeyScope(
  next: AgentKeyScope | null,
  options: { generation?: number } = {},
): Promise<void> {
  if (options.generation !== undefined && options.generation !== generation) return;
  const previous = scope;
  scope = normalized(next);
  if (scope && teardownEpoch !== null && sessionEpoch > teardownEpoch) teardownEpoch = null;

  const previousId = previous && agentKeyScopeId(previous);
  const isSame = scope !== null && agentKeyScopeId(scope) === previousId;
  if (previousId && !isSame) await deleteScopedSlot(previousId);
  if (scope) await deleteUnscopedSlot();
}

function normalized(next: AgentKeyScope | null): AgentKeyScope | null {
  const subject = next?.subject?.trim();
  const wallet = next?.wallet?.trim();
  return subject && wallet ? { subject, wallet } : null;
}

/** Voids every key operation that is under way; answers the new generation. */
export const invalidateAgentKeyBindings = (): number => ++generation;

export const currentAgentKeyBindingGeneration = (): number => generation;

/**
 * Must be called for every new session, before its scope is set: it alone lets that scope end the
 * teardown of the session before.
 */
export const noteNewAuthSessionEpoch = (): number => ++sessionEpoch;

/** From now on nothing is signed, until the scope of a new session is set. */
export function beginAuthTeardown(): number {
  teardownEpoch = sessionEpoch;
  return invalidateAgentKeyBindings();
}

export const isAuthTeardownActive = (): boolean => teardownEpoch !== null;

/** `assertStillCurrent` has to follow every wait: the account may have changed meanwhile. */
export function beginScopedKeyOperation() {
  if (isAuthTeardownActive()) throw new Error(SIGNING_OUT);
  if (!scope) {
    throw new Error('No signed-in account to bind the trading key to. Sign in again.');
  }
  const slot = agentStoreKeys(scope);
  const startedIn = generation;
  const assertStillCurrent = () => {
    if (isAuthTeardownActive()) throw new Error(SIGNING_OUT);
    if (generation !== startedIn || !scope || agentStoreKeys(scope).key !== slot.key) {
      throw new Error('The signed-in account changed during signing. Sign in again.');
    }
  };
  return { slot, assertStillCurrent };
}

export async function hasScopedKey(): Promise<boolean> {
  return scope !== null && (await secureStore.get(agentStoreKeys(scope).key)) !== null;
}

/** Deletes the trading key of whoever is signed in. */
export async function deleteScopedKey(): Promise<void> {
  if (scope) await deleteScopedSlot(agentKeyScopeId(scope));
  await deleteUnscopedSlot();
}

export async function deleteScopedSlot(scopeId: string): Promise<void> {
  const { key, addr } = slotOf(scopeId);
  await deleteEntries(key, addr);
}

/** Earlier versions kept one key for the device, whoever was signed in. It is never read. */
export const deleteUnscopedSlot = (): Promise<void> => deleteEntries(KEY_ENTRY, ADDRESS_ENTRY);

async function deleteEntries(...names: string[]): Promise<void> {
  await Promise.allSettled(names.map((name) => secureStore.remove(name)));
}
