import { currentIntentSessionGeneration } from '@/core/intentSession';
import { IntentSessionChangedError } from '../posting/venueErrors';

/** Who is signed in. */
export interface Identity {
  wallet?: string;
  subject?: string;
}

/** Who confirmed an order, or whatever else changes something at the venue. */
export interface OrderOwner {
  wallet: string;
  generation: number;
  /** Compares with who is signed in at this moment: has to follow every wait. */
  isSignedIn(): boolean;
}

/** @param live whoever is signed in at the moment of reading */
export function orderOwner(live: { readonly current: Identity }): OrderOwner {
  const { wallet, subject } = live.current;
  const generation = currentIntentSessionGeneration();
  if (!wallet) {
    throw new Error('No signed-in account to bind the trading key to. Sign in again.');
  }
  return {
    wallet,
    generation,
    isSignedIn: () =>
      generation === currentIntentSessionGeneration() &&
      live.current.wallet === wallet &&
      live.current.subject === subject,
  };
}

/** For as long as nothing was posted. */
export function assertSignedIn(owner: OrderOwner): void {
  if (!owner.isSignedIn()) throw new IntentSessionChangedError();
}

/** Waits before something is posted; throws if the owner has gone by then. */
export async function still<Value>(owner: OrderOwner, wait: Promise<Value>): Promise<Value> {
  const value = await wait;
  assertSignedIn(owner);
  return value;
}

/**
 * What was posted is followed up for as long as nobody has signed in or out. A wallet that is only
 * out of sight for a moment is no reason to forget an order.
 */
export const isSameSession = ({ generation }: OrderOwner): boolean =>
  generation === currentIntentSessionGeneration();
