import type { Hex } from '@/lib/hex';
import { secureStore } from '@/platform/secureStore';
import { authConfig } from '@/settings/auth';
import { IS_MAINNET } from '@/settings/posture';
import type { VenueAction } from '../actions/venueAction';
import {
  agentStoreKeys,
  beginScopedKeyOperation,
  deleteScopedKey,
  deleteScopedSlot,
  deleteUnscopedSlot,
  getAgentKeyScope,
  hasScopedKey,
} from './agentKeyScope';
import { MockAgentWalletStore } from './mockAgentWalletStore';
import { generatePrivateKey, privateKeyToAddress, signL1Action } from './privateKey';
import type { VenueSignature } from './signature';

/** Signs for the venue with the device's own key, which never leaves the store. */
export interface AgentSigner {
  signAction(
    action: VenueAction,
    nonce: number,
    expiresAfter?: number | null,
  ): Promise<VenueSignature>;
}

/** The device's trading key of whoever is signed in. */
export interface AgentWalletStore {
  /** Makes a key when there is none. */
  getOrCreateAddress(): Promise<Hex>;
  /** Never makes one; null without a key or without anybody signed in. */
  peekAddress(): Promise<Hex | null>;
  /** Far cheaper than the address: for the road of an order. */
  hasKey(): Promise<boolean>;
  signer(): AgentSigner;
  clear(): Promise<void>;
  /** Deletes the key of that scope id, whoever is signed in. */
  clearSlot(scopeId?: string): Promise<void>;
}

/** Thrown before anything is signed. While the key is being replaced there is none for a moment. */
export class AgentKeyMissingError extends Error {
  override name = 'AgentKeyMissingError';

  constructor() {
    super('No agent key on this device. Approve an agent wallet first.');
  }
}

let store: AgentWalletStore | undefined;

export const getAgentWalletStore = (): AgentWalletStore =>
  (store ??=
    authConfig.mode === 'privy' ? new SecureAgentWalletStore() : new MockAgentWalletStore());

/** A store that cannot be read fails to the caller: an unreadable key is not a missing one. */
export class SecureAgentWalletStore implements AgentWalletStore {
  async getOrCreateAddress(): Promise<Hex> {
    const { slot, assertStillCurrent } = beginScopedKeyOperation();
    const stored = await secureStore.get(slot.key);
    assertStillCurrent();
    const key = stored ?? generatePrivateKey();
    if (stored === null) {
      await secureStore.set(slot.key, key);
      assertStillCurrent();
    }
    const address = privateKeyToAddress(key);
    const storedAddress = await secureStore.get(slot.addr);
    assertStillCurrent();
    if (storedAddress !== address) {
      await secureStore.set(slot.addr, address);
      assertStillCurrent();
    }
    return address;
  }

  async peekAddress(): Promise<Hex | null> {
    const key = await peekKey();
    return key === null ? null : privateKeyToAddress(key);
  }

  hasKey = hasScopedKey;

  signer(): AgentSigner {
    return { signAction };
  }

  clear = deleteScopedKey;

  async clearSlot(scopeId?: string): Promise<void> {
    if (scopeId) await deleteScopedSlot(scopeId);
    await deleteUnscopedSlot();
  }
}

async function peekKey(): Promise<string | null> {
  const scope = getAgentKeyScope();
  return scope && secureStore.get(agentStoreKeys(scope).key);
}

const signAction: AgentSigner['signAction'] = async (action, nonce, expiresAfter) => {
  const { slot, assertStillCurrent } = beginScopedKeyOperation();
  const key = await secureStore.get(slot.key);
  assertStillCurrent();
  if (key === null) throw new AgentKeyMissingError();
  // At once: nothing may come between the check and the signature.
  return signL1Action(action, nonce, key, IS_MAINNET, null, expiresAfter);
};
