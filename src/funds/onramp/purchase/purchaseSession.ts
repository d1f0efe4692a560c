import type { DepositArrival, OnrampOrder } from '@contract/backend';
import { isSameAddress } from '../orders/fiatOrder';
import { isOpenPurchaseKind, type PurchaseKind } from '../orders/purchaseKinds';
import {
  applyStatusRead,
  heldKind,
  isDecisive,
  seedStatusMemory,
  type ProviderStatusElement,
  type ProviderStatusMemory,
  type ProviderStatusRead,
} from '../provider/providerStatus';

export interface FiatOnrampOrderRef {
  orderId: string;
  /** The provider's own number of the purchase. */
  providerRef: string;
  /** Where the USDC goes. */
  address: string;
  addressIsCurrent: boolean;
  amountUsdc?: string;
  useSandbox: boolean;
}

/**
 * One purchase that is being watched. The functions below answer what becomes of it when something
 * is seen or a time has passed; all times are in milliseconds.
 */
export interface FiatOnrampOrderSession {
  order: FiatOnrampOrderRef;
  kind: PurchaseKind;
  memory: ProviderStatusMemory;
  /** The provider has nothing more to say. */
  statusStopped: boolean;
  /** Since when a payment would show. Unset while the checkout is open. */
  windowStartedAt?: number;
  /** Since when the user has been waiting. */
  waitingSince?: number;
  railSyncing: boolean;
  /** What the backend has last recorded of the provider's words. */
  lastHint?: ProviderStatusElement;
  /** The provider said something decisive, and the backend does not know it. */
  unforwarded: boolean;
  /** The provider has said something decisive. */
  decided: boolean;
  arrivedUsdc?: string;
  contactSupport: boolean;
  /** The backend's order, as last read. */
  row: OnrampOrder;
  /** The order has ended: its watch does not begin again. */
  done: boolean;
}

type Session = FiatOnrampOrderSession;

const newSession = (
  row: OnrampOrder,
  providerRef: string,
  useSandbox: boolean,
): Omit<Session, 'kind'> => ({
  order: {
    orderId: row.orderId,
    providerRef,
    address: row.address,
    addressIsCurrent: row.addressIsCurrent === true,
    amountUsdc: row.amount,
    useSandbox,
  },
  memory: seedStatusMemory(row.providerStatus),
  statusStopped: false,
  railSyncing: false,
  unforwarded: false,
  decided: false,
  contactSupport: false,
  row,
  done: false,
});

export const openedSession = (
  row: OnrampOrder,
  providerRef: string,
  useSandbox: boolean,
): Session => ({ ...newSession(row, providerRef, useSandbox), kind: 'tabOpen' });

/** An earlier run of the app, or another device, has opened the checkout. */
export function resumedSession(
  row: OnrampOrder,
  useSandbox: boolean,
  localWallet: string | null | undefined,
  now: number,
): Session {
  const attachedAt = Date.parse(row.attachedAt ?? '');
  const session: Session = {
    ...newSession(row, row.providerRef ?? '', useSandbox),
    kind: 'checking',
    windowStartedAt: now,
    waitingSince: attachedAt <= now ? attachedAt : now,
  };
  return afterOrderRead(session, row, { localWallet, isWindowOver: false });
}

export const afterCheckout = (session: Session, now: number): Session => ({
  ...session,
  windowStartedAt: now,
  waitingSince: now,
  kind: session.kind === 'tabOpen' ? 'checking' : session.kind,
});

export const isWindowOver = (
  { windowStartedAt }: Session,
  now: number,
  checkWindowMs: number,
): boolean => windowStartedAt !== undefined && now - windowStartedAt >= checkWindowMs;

export const isWatchable = ({ kind }: Session): boolean =>
  isOpenPurchaseKind(kind) || kind === 'previousWallet';

/** `recorded`: the backend knows what the provider said, or need not. */
export function afterProviderRead(
  session: Session,
  read: ProviderStatusRead,
  { recorded, isWindowOver }: { recorded: boolean; isWindowOver: boolean },
): Session {
  if (!isWatchable(session)) return session;
  const current = isOpenPurchaseKind(session.kind) ? session.kind : 'checking';
  const { next, memory, stop } = applyStatusRead(session.memory, read, current, isWindowOver);
  return {
    ...session,
    decided: session.decided || isDecisive(read),
    memory: recorded ? memory : { ...memory, hashSeen: session.memory.hashSeen },
    statusStopped: session.statusStopped || (recorded && stop),
    kind: isOpenPurchaseKind(session.kind) ? next : session.kind,
  };
}

/** A payment that has not shown by the end of the window may still come. */
export const afterWindow = (session: Session): Session =>
  session.kind === 'checking'
    ? { ...session, kind: heldKind(session.memory, 'checking', true) }
    : session;

/** Nobody waits for the provider while the deposits catch up. */
export const afterRailRead = (session: Session, railSyncing: boolean, now: number): Session => ({
  ...session,
  railSyncing,
  waitingSince: session.railSyncing && !railSyncing ? now : session.waitingSince,
});

export const isThisWallet = (
  { address, addressIsCurrent }: Pick<FiatOnrampOrderRef, 'address' | 'addressIsCurrent'>,
  localWallet: string | null | undefined,
): boolean => addressIsCurrent && (!localWallet || isSameAddress(address, localWallet));

const amountArrived = ({ deliveryTxHash, deliveredUsdc }: OnrampOrder): string | undefined =>
  (deliveryTxHash && deliveredUsdc) || undefined;

const ENDINGS = ['failed', 'refunded', 'abandoned', 'cancelled'] as const;

export function afterOrderRead(
  session: Session,
  row: OnrampOrder,
  { localWallet, isWindowOver }: { localWallet: string | null | undefined; isWindowOver: boolean },
): Session {
  const order = {
    ...session.order,
    address: row.address,
    addressIsCurrent: row.addressIsCurrent === true,
    amountUsdc: row.amount ?? session.order.amountUsdc,
  };
  const seen: Session = { ...session, row, order };
  if (!isThisWallet(order, localWallet)) seen.kind = 'previousWallet';
  else if (seen.kind === 'previousWallet') {
    seen.kind = heldKind(seen.memory, 'checking', isWindowOver);
  }

  const over = { ...seen, done: true, statusStopped: true };
  const ending = ENDINGS.find((name) => name === row.status);
  if (ending) return { ...over, kind: ending };
  if (row.status !== 'delivered') return seen;
  return {
    ...over,
    arrivedUsdc: amountArrived(row),
    kind: seen.kind === 'previousWallet' ? seen.kind : 'arrived',
  };
}

/** Nobody looks at the order any more, until somebody asks. */
export const afterLastOrderRead = (
  session: Session,
  now: number,
  supportAfterMs: number,
): Session => ({
  ...session,
  statusStopped: true,
  contactSupport: now - (session.waitingSince ?? now) >= supportAfterMs,
  kind: session.kind === 'processing' ? 'stalled' : session.kind,
});

/** The same USDC, seen by the backend in the wallet. */
export const arrivalOf = (
  { order, row }: Session,
  arrivals: readonly DepositArrival[],
): DepositArrival | undefined =>
  arrivals.find(
    ({ onrampOrderId, txHash, logIndex }) =>
      onrampOrderId === order.orderId ||
      (row.arrivalTxHash !== undefined &&
        txHash.toLowerCase() === row.arrivalTxHash.toLowerCase() &&
        (row.arrivalLogIndex === undefined || row.arrivalLogIndex === logIndex)),
  );

/** `signsDeposits`: the app does so by itself, and its user need not. */
export function afterArrivalRead(
  session: Session,
  arrival: DepositArrival | undefined,
  signsDeposits: boolean,
): Session {
  if (!arrival) return session;
  const { atPreviousWallet, state, awaitingMin, awaitingSignature } = arrival;
  if (atPreviousWallet) return { ...session, kind: 'previousWallet' };
  if (state === 'credited') return { ...session, kind: 'credited' };
  // What waits for its user is not being credited: the history says what is missing.
  const isHeld = awaitingMin || (awaitingSignature && !signsDeposits);
  return { ...session, arrivedUsdc: isHeld ? undefined : amountArrived(session.row) };
}

export const askedAgain = (session: Session): Session => ({
  ...session,
  contactSupport: false,
  kind: session.kind === 'stalled' ? 'processing' : session.kind,
});

export const cancelledSession = (session: Session): Session => ({
  ...session,
  done: true,
  statusStopped: true,
  kind: 'cancelled',
});
