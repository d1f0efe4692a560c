import type { OnrampOrder } from '@contract/backend';
import { isSameAddress, parseFiatOrder } from '../orders/fiatOrder';
import type { AttachOutcome, CreateOutcome, PaymentMethod } from '../orders/onrampCalls';
import type { HandoffState } from './purchaseView';

// The way from a tap to an open checkout: which step follows which answer. One purchase books its
// order anew at most once, and is signed at most twice.

interface PurchaseAttempt {
  amountUsdc: string;
  method: PaymentMethod;
  /** The order was booked anew. */
  recreated: boolean;
  /** The checkout was signed a second time. */
  resigned: boolean;
}

/** A checkout that the login service has signed for one wallet. */
export interface HeldSignature {
  externalTransactionId: string;
  signedUrl: string;
  address: string;
}

/** The backend has named other open purchases: the user decides. */
export type PendingConsent = Pick<PurchaseAttempt, 'amountUsdc' | 'method'> & {
  openOrders: readonly OnrampOrder[];
  /** The order that was not attached because of them. */
  refused?: { order: OnrampOrder; signature: HeldSignature };
};

export type HandoffStep =
  | {
      do: 'create';
      attempt: PurchaseAttempt;
      acknowledged: readonly string[];
      /** Is cancelled first. */
      replaces?: string;
      /** Serves the new order too, if that one names the same wallet. */
      signature?: HeldSignature;
    }
  | { do: 'sign'; attempt: PurchaseAttempt; order: OnrampOrder }
  | { do: 'attach'; attempt: PurchaseAttempt; order: OnrampOrder; signature: HeldSignature }
  | { do: 'open'; order: OnrampOrder; signature: HeldSignature }
  | { do: 'stop'; state: HandoffState; consent?: PendingConsent };

type StepOf<Name extends HandoffStep['do']> = Extract<HandoffStep, { do: Name }>;

export const firstStep = (
  purchase: Pick<PurchaseAttempt, 'amountUsdc' | 'method'>,
  acknowledged: readonly string[] = [],
): HandoffStep => ({
  do: 'create',
  attempt: { ...purchase, recreated: false, resigned: false },
  acknowledged,
});

export const unavailable = (
  cause: Extract<HandoffState, { kind: 'unavailable' }>['cause'],
): HandoffStep => ({ do: 'stop', state: { kind: 'unavailable', cause } });

export function afterCreate({ attempt, signature }: StepOf<'create'>, outcome: CreateOutcome) {
  if (outcome.kind === 'created') {
    const { order } = outcome;
    return signature && isSameAddress(signature.address, order.address)
      ? attach(attempt, order, signature)
      : sign(attempt, order);
  }
  if (outcome.kind === 'consent') return askConsent(attempt, outcome.openOrders);
  return stopped(outcome.kind, 'create');
}

export const afterSign = (
  { attempt, order }: StepOf<'sign'>,
  signature: HeldSignature,
): HandoffStep => attach(attempt, order, signature);

export function afterAttach(
  { attempt, order, signature }: StepOf<'attach'>,
  outcome: AttachOutcome,
  localWallet: string | null | undefined,
): HandoffStep {
  switch (outcome.kind) {
    case 'attached': {
      const attached = parseFiatOrder(outcome.order);
      return attached && isSafeToPay(attached, signature, localWallet)
        ? { do: 'open', order: attached, signature }
        : bookAnew(attempt, order);
    }
    case 'consent':
      return askConsent(attempt, outcome.openOrders, { order, signature });
    case 'addressStale':
      return bookAnew(attempt, order);
    case 'conflict':
      return bookAnew(attempt, order, signature);
    // The order may have taken this purchase. With a second one it says so.
    case 'transport':
      return attempt.resigned ? unavailable('attach') : sign({ ...attempt, resigned: true }, order);
    default:
      return stopped(outcome.kind, 'attach');
  }
}

/** What is bought now can only reach the wallet of this device. */
const isSafeToPay = (
  { address, addressIsCurrent }: OnrampOrder,
  signature: HeldSignature,
  localWallet: string | null | undefined,
): boolean =>
  !!localWallet &&
  addressIsCurrent === true &&
  isSameAddress(address, localWallet) &&
  isSameAddress(address, signature.address);

export const bookAnew = (
  attempt: PurchaseAttempt,
  order: OnrampOrder,
  signature?: HeldSignature,
): HandoffStep =>
  attempt.recreated
    ? unavailable('attach')
    : {
        do: 'create',
        attempt: { ...attempt, recreated: true },
        acknowledged: order.consentedOrderIds ?? [],
        replaces: order.orderId,
        signature,
      };

/** The user wants a second purchase beside the open ones. */
export function acknowledgedStep(consent: PendingConsent): HandoffStep {
  const { amountUsdc, method, openOrders, refused } = consent;
  const acknowledged = openOrders.map(({ orderId }) => orderId);
  if (!refused) return firstStep({ amountUsdc, method }, acknowledged);
  return {
    do: 'create',
    attempt: { amountUsdc, method, recreated: true, resigned: false },
    acknowledged,
    replaces: refused.order.orderId,
    signature: refused.signature,
  };
}

/** The open ones may have ended. */
export const retriedStep = ({ amountUsdc, method, refused }: PendingConsent): HandoffStep =>
  refused
    ? attach(
        { amountUsdc, method, recreated: true, resigned: true },
        refused.order,
        refused.signature,
      )
    : firstStep({ amountUsdc, method });

const sign = (attempt: PurchaseAttempt, order: OnrampOrder): HandoffStep => ({
  do: 'sign',
  attempt,
  order,
});

const attach = (
  attempt: PurchaseAttempt,
  order: OnrampOrder,
  signature: HeldSignature,
): HandoffStep => ({ do: 'attach', attempt, order, signature });

const askConsent = (
  { amountUsdc, method }: PurchaseAttempt,
  openOrders: readonly OnrampOrder[],
  refused?: PendingConsent['refused'],
): HandoffStep => ({
  do: 'stop',
  state: { kind: 'consent', origin: refused ? 'attach' : 'create', openOrders },
  consent: { amountUsdc, method, openOrders, refused },
});

function stopped(
  kind: 'deleted' | 'syncing' | 'paused' | 'unavailable',
  cause: 'create' | 'attach',
): HandoffStep {
  if (kind === 'unavailable') return unavailable(cause);
  return { do: 'stop', state: { kind: kind === 'deleted' ? 'accountDeleted' : kind } };
}
