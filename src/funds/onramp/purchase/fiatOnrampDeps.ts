import type { DepositArrival } from '@contract/backend';
import { sureSleep } from '@/core/timers/sureSleep';
import { fetchDepositArrivals } from '@/funds/deposit/arrivals/fetchDeposits';
import { DEPOSIT_CREDIT_POLL_DELAYS_MS } from '@/funds/deposit/cash/cashDeposit';
import { hasSweepSigner, requestSweepSign } from '@/funds/deposit/permits/sweepSigner';
import { clock } from '@/platform/clock';
import { randomUuid } from '@/platform/randomUuid';
import { FIAT_ONRAMP_SANDBOX } from '@/settings/onramp';
import { POSTURE } from '@/settings/posture';
import { fetchPendingOrders } from '../orders/fetchPendingOrders';
import {
  attachOrder,
  cancelOrder,
  createOrder,
  fetchRailSyncingFromServer,
  fetchTapTimeGate,
  getOrder,
  postHint,
} from '../orders/onrampCalls';
import { ONRAMP_POLL_DELAYS_MS } from '../orders/pollDelays';
import { markPurchase, readPurchaseMarks } from '../orders/purchaseMarks';
import {
  getFiatOnrampProviderClient,
  type FiatOnrampProviderClient,
} from '../provider/providerClient';
import { peekLocalWallet } from './localWallet';

/** All that a purchase needs from elsewhere, time and pauses included. */
export interface FiatOnrampDeps {
  provider: () => FiatOnrampProviderClient | null;
  localWallet: () => string | null | undefined;
  calls: {
    createOrder: typeof createOrder;
    attachOrder: typeof attachOrder;
    cancelOrder: typeof cancelOrder;
    postHint: typeof postHint;
    getOrder: typeof getOrder;
    fetchPendingOrders: typeof fetchPendingOrders;
    fetchTapTimeGate: typeof fetchTapTimeGate;
  };
  marks: { read: typeof readPurchaseMarks; set: typeof markPurchase };
  now: () => number;
  /** Ends early when the signal aborts. */
  sleep: (ms: number, signal: AbortSignal) => Promise<void>;
  mintKey: () => string;
  useSandbox: boolean;
  executionAllowed: boolean;
  os: string;
  fetchRailSyncing: () => Promise<boolean | null>;
  /** Has a waiting deposit signed at once. */
  sweepKick: () => Promise<unknown>;
  /** False where the user's own wallet app has to. */
  signsDeposits: () => boolean;
  fetchArrivals: () => Promise<DepositArrival[]>;
  statusPollMs: number;
  checkWindowMs: number;
  orderDelaysMs: readonly number[];
  creditDelaysMs: readonly number[];
  supportAfterMs: number;
  reconcileMaxPerCycle: number;
  maxBackgroundSessions: number;
}

export const FIAT_ONRAMP_STATUS_POLL_MS = 3000;
export const FIAT_ONRAMP_CHECK_WINDOW_MS = 60_000;
export const FIAT_ONRAMP_SUPPORT_AFTER_MS = 1_800_000;
export const FIAT_ONRAMP_RECONCILE_MAX_PER_CYCLE = 5;

export const defaultFiatOnrampDeps: FiatOnrampDeps = {
  provider: getFiatOnrampProviderClient,
  localWallet: peekLocalWallet,
  calls: {
    createOrder,
    attachOrder,
    cancelOrder,
    postHint,
    getOrder,
    fetchPendingOrders,
    fetchTapTimeGate,
  },
  marks: { read: readPurchaseMarks, set: markPurchase },
  now: clock.now,
  sleep: sureSleep,
  mintKey: randomUuid,
  useSandbox: FIAT_ONRAMP_SANDBOX,
  executionAllowed: POSTURE.executionAllowed,
  os: 'android',
  fetchRailSyncing: fetchRailSyncingFromServer,
  sweepKick: requestSweepSign,
  signsDeposits: hasSweepSigner,
  fetchArrivals: fetchDepositArrivals,
  statusPollMs: FIAT_ONRAMP_STATUS_POLL_MS,
  checkWindowMs: FIAT_ONRAMP_CHECK_WINDOW_MS,
  orderDelaysMs: ONRAMP_POLL_DELAYS_MS,
  creditDelaysMs: DEPOSIT_CREDIT_POLL_DELAYS_MS,
  supportAfterMs: FIAT_ONRAMP_SUPPORT_AFTER_MS,
  reconcileMaxPerCycle: FIAT_ONRAMP_RECONCILE_MAX_PER_CYCLE,
  maxBackgroundSessions: 3,
};
