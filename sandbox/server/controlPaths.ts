import type {
  BuilderFee,
  Call,
  ClientEvent,
  DepositRailStatus,
  NotificationData,
  PointsEntry,
} from '@contract/backend';
import type { Addr, Dec, Empty, Iso, Ms } from '@contract/notation';
import type { OwnReferral } from '../backend/records';
import type { AccountPatch, MarketPatch } from '../venue/venue';
import type { WalletAppId } from '../wallets/walletApps';
import type { Fault } from './faults';
import type { LoggedRequest } from './requestLog';

/** One of the two says who is meant. */
export interface Whom {
  email?: string;
  address?: Addr;
}

/** What the backend keeps of somebody. */
export interface UserChange {
  /** USDC reaches the wallet on Arbitrum. */
  arrival?: { amountUsdc: Dec; txHash?: string };
  notification?: {
    type: string;
    data: NotificationData;
    title?: string;
    body?: string;
    /** As if the user had tapped the push. */
    tapped?: true;
  };
  /** Merged into what the backend answers. */
  referral?: OwnReferral;
  points?: { total?: Dec; entries?: PointsEntry[] };
  profile?: {
    regionRestricted?: boolean;
    withdrawalHoldUntil?: Iso | null;
    handle?: string;
    xHandle?: string;
  };
}

export interface AccountChange extends Whom, AccountPatch, UserChange {}

export interface WalletChange {
  /** MetaMask, when none is named. */
  app?: WalletAppId;
  /** What becomes of its next request, in place of an approval. */
  next?: 'refuse' | 'ignore';
  /** What it shows at the next pairing. */
  chainId?: number;
  address?: Addr;
  /** Ends its sessions. */
  end?: true;
}

/** What changes the sandbox from outside: for tests, and for whoever wants to see a rare state. */
export interface controlPaths {
  '/control/reset': { post: Call<Empty, { body: { seed?: number } }> };
  '/control/account': { post: Call<{ address: Addr }, { body: AccountChange }> };
  '/control/market': { post: Call<Empty, { body: MarketPatch & { coin: string } }> };
  '/control/clock': {
    post: Call<Empty, { body: { offsetMs?: Ms; twapMinuteMs?: Ms } }>;
  };
  '/control/flags': {
    post: Call<Empty, { body: Partial<BuilderFee & DepositRailStatus> }>;
  };
  '/control/wallet': { post: Call<Empty, { body: WalletChange }> };
  '/control/fault': { post: Call<{ id: number }, { body: Fault }> };
  '/control/fault/{id}': { delete: Call<Empty, { path: { id: string } }> };
  '/control/state': { post: Call<Record<string, unknown>, { body: Whom }> };
  '/control/log': {
    post: Call<{ requests: LoggedRequest[]; reports: ClientEvent[] }, { body: { since?: number } }>;
  };
}
