import { sureSleep } from '@/core/timers/sureSleep';
import { clock } from '@/platform/clock';
import { keyValueStore, type KeyValueStore } from '@/platform/keyValueStore';
import { saysOffline } from '@/platform/network';
import { getAgentWalletStore, type AgentSigner } from '@/signing/keys/agentWalletStore';
import { postExchange } from './exchange';
import { nextNonce } from './nonce';
import { postVenueInfoBounded } from './venueEvidence';

/**
 * What an order needs of the outside on its way: the device's store, clock and key, and the venue.
 * It is handed in, so that a test can be any of them.
 */
export interface OrderRoad {
  store: KeyValueStore;
  now(): number;
  wait(ms: number): Promise<void>;
  nextNonce(): number;
  /** What the device itself says of its network. It may be wrong. */
  saysOffline(): Promise<boolean>;
  signAction: AgentSigner['signAction'];
  post: typeof postExchange;
  /** Reads what the venue holds. */
  ask: typeof postVenueInfoBounded;
}

export const orderRoad: OrderRoad = {
  store: keyValueStore,
  now: () => clock.now(),
  wait: sureSleep,
  nextNonce,
  saysOffline,
  signAction: (...action) =>
    getAgentWalletStore()
      .signer()
      .signAction(...action),
  post: postExchange,
  ask: postVenueInfoBounded,
};
