import type { OnrampProviderStatus } from '@contract/backend';
import type { OnrampTransaction } from '@contract/login';
import { isText } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import type { OpenPurchaseKind } from '../orders/purchaseKinds';
import type { FiatOnrampProviderClient } from './providerClient';

/** One transaction, as the provider of the payment tells it. Its hash is in lower case. */
export type ProviderStatusElement = Pick<
  OnrampTransaction,
  'status' | 'id' | 'cryptoTransactionId' | 'failureReason' | 'createdAt' | 'updatedAt'
>;

export type ProviderStatusRead =
  | { kind: 'element'; element: ProviderStatusElement }
  | { kind: 'none'; reason: 'noTransaction' | 'transient' | 'notArray' };

/** What earlier reads have shown: a later one may say less. */
export interface ProviderStatusMemory {
  paidSeen: boolean;
  authorizationSeen: boolean;
  /** The delivery has a hash, and the backend knows it. */
  hashSeen: boolean;
}

export type ProviderStatusHint = OnrampProviderStatus;

export const EMPTY_STATUS_MEMORY: ProviderStatusMemory = {
  paidSeen: false,
  authorizationSeen: false,
  hashSeen: false,
};

const NO_TRANSACTION = 'failed_to_fetch_moonpay_transaction_status';

/** Never fails. */
export async function readProviderStatus(
  client: Pick<FiatOnrampProviderClient, 'getTransactionStatus'>,
  transactionId: string,
  useSandbox: boolean,
): Promise<ProviderStatusRead> {
  try {
    const element = decodeProviderElement(
      await client.getTransactionStatus({ transactionId, useSandbox }),
    );
    return element ? { kind: 'element', element } : { kind: 'none', reason: 'notArray' };
  } catch (error) {
    return { kind: 'none', reason: isNoTransactionError(error) ? 'noTransaction' : 'transient' };
  }
}

export const isNoTransactionError = (error: unknown): boolean =>
  isRecord(error) &&
  (error.code === NO_TRANSACTION ||
    (typeof error.message === 'string' && error.message.includes(NO_TRANSACTION)));

/** Null for what is no transaction. */
export function decodeProviderElement(value: unknown): ProviderStatusElement | null {
  if (!isRecord(value) || !isText(value.status)) return null;
  const element: ProviderStatusElement = { status: value.status };
  for (const name of ['id', 'failureReason', 'createdAt', 'updatedAt'] as const) {
    const text = value[name];
    if (isText(text)) element[name] = text;
  }
  const hash = value.cryptoTransactionId;
  if (isText(hash) && /^0x[\da-f]{64}$/i.test(hash)) {
    element.cryptoTransactionId = hash.toLowerCase();
  }
  return element;
}

export const isPaidStatus = (status: string | undefined): boolean =>
  status === 'pending' || status === 'completed';

/** It tells something of the payment, one way or the other. */
export const isDecisive = (read: ProviderStatusRead): boolean =>
  read.kind === 'element' &&
  read.element.status !== 'waitingPayment' &&
  read.element.status !== 'serviceFailure';

/** What the backend knew when the watch began. */
export const seedStatusMemory = (providerStatus?: string): ProviderStatusMemory => ({
  paidSeen: isPaidStatus(providerStatus),
  authorizationSeen: providerStatus === 'waitingAuthorization',
  hashSeen: false,
});

/** Where a purchase stands that says nothing new: a payment that was seen stays seen. */
export function heldKind(
  { paidSeen }: ProviderStatusMemory,
  current: OpenPurchaseKind,
  isWindowOver: boolean,
): OpenPurchaseKind {
  if (paidSeen) return 'processing';
  return current === 'checking' && isWindowOver ? 'paymentInProgress' : current;
}

/** `stop`: the provider has nothing more to say. */
export function applyStatusRead(
  before: ProviderStatusMemory,
  read: ProviderStatusRead,
  current: OpenPurchaseKind,
  isWindowOver: boolean,
): { next: OpenPurchaseKind; memory: ProviderStatusMemory; stop: boolean } {
  const { status, cryptoTransactionId } = read.kind === 'element' ? read.element : {};
  const hasHash = status === 'completed' && cryptoTransactionId !== undefined;
  const memory = {
    paidSeen: before.paidSeen || isPaidStatus(status),
    authorizationSeen: before.authorizationSeen || status === 'waitingAuthorization',
    hashSeen: before.hashSeen || hasHash,
  };
  const held = heldKind(memory, current, isWindowOver);
  const next = memory.paidSeen ? held : (kindAfter(status, memory) ?? held);
  return { next, memory, stop: hasHash };
}

function kindAfter(
  status: string | undefined,
  { authorizationSeen }: ProviderStatusMemory,
): OpenPurchaseKind | null {
  if (status === 'waitingAuthorization') return 'awaitingAuthorization';
  if (status !== 'failed') return null;
  return authorizationSeen ? 'cardNotApproved' : 'providerReportedProblem';
}

/** Null for what the backend is never told. */
export function hintBodyFor(
  element: ProviderStatusElement,
  now: number,
): ProviderStatusHint | null {
  const { status, id, cryptoTransactionId, failureReason, createdAt, updatedAt } = element;
  if (status === 'serviceFailure') return null;
  return {
    status,
    observedAt: new Date(now).toISOString(),
    ...(id && { providerTxId: id }),
    ...(cryptoTransactionId && { deliveryTxHash: cryptoTransactionId }),
    ...(failureReason && { failureReason }),
    ...(createdAt && { providerCreatedAt: createdAt }),
    ...(updatedAt && { providerUpdatedAt: updatedAt }),
  };
}

const COMPARED = ['id', 'status', 'cryptoTransactionId', 'failureReason', 'updatedAt'] as const;

/** A second hint would say nothing new. */
export const sameHintElement = (
  last: ProviderStatusElement | undefined,
  element: ProviderStatusElement,
): boolean => last !== undefined && COMPARED.every((name) => last[name] === element[name]);
