import type { SignTypedData } from '../posting/venueSubmits';
import { assertSignedIn, still, type OrderOwner } from './orderOwner';

/** Somebody who acts at the venue with the trading key of their device. */
export interface AgentSession {
  owner: OrderOwner;
  ensureAgent: EnsureAgent;
}

/** Makes sure that the device has a trading key. */
export type EnsureAgent = (assertStillOwner: () => void) => Promise<void>;

/** Before something is prepared for the key: making one may ask the wallet, and take its time. */
export const ensureKey = ({ owner, ensureAgent }: AgentSession): Promise<void> =>
  still(
    owner,
    ensureAgent(() => assertSignedIn(owner)),
  );

/** Whose margin moves, and who signs for it. */
export interface MarginSession {
  owner: OrderOwner;
  /** Has the main wallet sign a document. */
  signTypedData: SignTypedData;
}

/** For what may need more margin than its market's lane has. */
export interface OrderSession extends AgentSession, MarginSession {}
