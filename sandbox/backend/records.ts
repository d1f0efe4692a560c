import type { OnrampOrder, PriceAlert, Referral, Withdrawal } from '@contract/backend';
import type { Addr, Dec, Ms, Sec } from '@contract/notation';

/** USDC seen on Arbitrum. It waits there until the wallet permits the bridge to take it. */
export interface Arrival {
  txHash: string;
  logIndex: number;
  address: Addr;
  amountUsdc: Dec;
  detectedAt: Ms;
  source?: 'card';
  onrampOrderId?: string;
  state: 'detected' | 'sweeping' | 'credited';
}

/** What the wallet was asked to sign, for one arrival or for several. */
export interface Permit {
  depositId: string;
  owner: Addr;
  arrivals: Arrival[];
  /** For one purchase alone: what else arrives does not concern it. */
  isForPurchase: boolean;
  /** Of the owner's permits: the chain takes each once. */
  nonce: number;
  deadline: Sec;
  signedAt: Ms | null;
  isCredited: boolean;
}

/** A purchase of USDC by card, as the backend books it. */
export interface CardOrder {
  orderId: string;
  provider: OnrampOrder['provider'];
  address: Addr;
  amountUsdc: Dec;
  status: string;
  createdAt: Ms;
  idempotencyKey?: string;
  consentedOrderIds?: string[];
  /** The provider's own number of the purchase, since when it belongs to this order. */
  attached: { ref: string; at: Ms } | null;
  /** What a device has seen at the provider. */
  providerStatus?: string;
  clientDeliveryTxHash?: string;
  /** Of a checkout within the app, which is driven by whoever knows it. */
  clientSecret?: string;
  paidAt: Ms | null;
  arrival: Arrival | null;
}

export interface BookedWithdrawal {
  /** Of the action at the venue: the same withdrawal is never booked twice. */
  nonce: Ms;
  /** When the venue carried it out. */
  at: Ms;
  /** Null: it stays as it is. */
  landsAt: Ms | null;
  row: Withdrawal;
}

export interface KeptAlert {
  alert: PriceAlert;
  /** What was asked for, to tell a repeat from another alert under the same key. */
  request: string;
  /** At the last look: what matters is from which side a price comes. */
  seenPx: number;
}

/** What is not as for everybody else. */
export type OwnReferral = Partial<Omit<Referral, 'rewards'>> & {
  rewards?: Partial<NonNullable<Referral['rewards']>>;
};
