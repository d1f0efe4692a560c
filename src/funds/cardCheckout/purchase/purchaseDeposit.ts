import { sessionWatch } from '@/core/intentSession';
import { sureSleep } from '@/core/timers/sureSleep';
import { signInTime } from '@/execution/posting/transferSignatureDeadline';
import type { SignTypedData } from '@/execution/posting/venueSubmits';
import { fetchDepositArrivals } from '@/funds/deposit/arrivals/fetchDeposits';
import {
  DEPOSIT_CREDIT_POLL_DELAYS_MS,
  pollDepositCredited,
  prepareDeposit,
} from '@/funds/deposit/cash/cashDeposit';
import { submitDeposit } from '@/funds/deposit/permits/submitDeposit';
import { validatePermitTypedData } from '@/signing/documents/depositPermit';

export type DepositPhase = 'preparing' | 'signing' | 'submitting' | 'pending';

/** "waiting": it was handed over, and nobody knows yet what became of it. */
export type DepositOutcome = 'credited' | 'waiting' | 'failed';

export interface PurchasedUsdc {
  /** None in preview builds. */
  orderId: string | undefined;
  amountUsd: number;
}

export interface DepositSigner {
  walletAddress: string | undefined;
  signTypedData: SignTypedData;
}

/** Where the purchased USDC is: in the wallet, on its way, at the venue. Null: nobody knows. */
async function whereabouts(
  orderId: string | undefined,
): Promise<'wallet' | 'moving' | 'credited' | null> {
  if (!orderId) return null;
  const arrivals = await fetchDepositArrivals().catch(() => []);
  const arrival = arrivals.find(({ onrampOrderId }) => onrampOrderId === orderId);
  if (!arrival) return null;
  if (arrival.state === 'credited') return 'credited';
  return arrival.awaitingSignature || arrival.awaitingMin ? 'wallet' : 'moving';
}

/**
 * Takes purchased USDC to the venue, one tap after the other. The app signs waiting deposits by
 * itself too, and may have been faster: each tap looks first where the money is. What was signed
 * once is only asked about, until the backend itself says that it waits for a signature.
 */
export function createPurchaseDeposit({ orderId, amountUsd }: PurchasedUsdc) {
  /** The permit that was handed over, also when nobody answered. */
  let handedOver: string | null = null;

  return async function deposit(
    { walletAddress, signTypedData }: DepositSigner,
    show: (step: DepositPhase) => void,
  ): Promise<DepositOutcome> {
    const isSameUser = sessionWatch();
    const pause = async (ms: number) => {
      await sureSleep(ms);
      if (!isSameUser()) throw new Error('The session has ended.');
    };

    async function follow(): Promise<DepositOutcome> {
      show('pending');
      const isCredited = handedOver
        ? await pollDepositCredited(handedOver, undefined, pause).catch(() => false)
        : await isArrivalCredited(orderId, pause);
      if (isCredited) return 'credited';
      const place = isSameUser() ? await whereabouts(orderId) : null;
      if (place === 'credited') return place;
      if (place !== 'wallet') return 'waiting';
      handedOver = null;
      return 'failed';
    }

    /** A refusal may only mean that the app has signed this deposit meanwhile. */
    async function unlessOvertaken(): Promise<DepositOutcome> {
      const place = await whereabouts(orderId);
      return place === 'credited' || place === 'moving' ? follow() : 'failed';
    }

    show('preparing');
    const place = await whereabouts(orderId);
    if (place === 'credited') return place;
    if (place === 'moving' || handedOver) return follow();

    try {
      const permit = await prepareDeposit(amountUsd, walletAddress, orderId);
      if (!permit) return await unlessOvertaken();
      const { depositId, typedData, nowMs } = permit;
      show('signing');
      const intent = { owner: walletAddress ?? '', amountUsd, nowMs };
      const signature = await signInTime(signTypedData, validatePermitTypedData(typedData, intent));
      if (!isSameUser()) return 'failed';
      show('submitting');
      handedOver = depositId;
      if (!(await submitDeposit(depositId, signature))) handedOver = null;
    } catch {
      // Without an answer to the signed permit it may have been taken.
      if (!handedOver) return 'failed';
    }
    return handedOver ? follow() : unlessOvertaken();
  };
}

/** For a deposit that somebody else has signed. */
async function isArrivalCredited(
  orderId: string | undefined,
  pause: (ms: number) => Promise<void>,
): Promise<boolean> {
  for (const delayMs of DEPOSIT_CREDIT_POLL_DELAYS_MS) {
    const place = await whereabouts(orderId);
    if (place === 'credited') return true;
    if (place === 'wallet') return false;
    await pause(delayMs);
  }
  return false;
}
