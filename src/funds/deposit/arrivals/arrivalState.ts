import type { DepositArrival } from '@contract/backend';

/**
 * How far this device has come with signing what moves a deposit on; null before it began. "ask":
 * the user's own wallet app has to sign, and is only asked when they tap.
 */
export type SignPhase = 'ask' | 'signing' | 'signed' | 'failed' | 'refused' | null;

export interface RecoverySigners {
  /** This device can move money that has reached a previous wallet. */
  recoverySigner: boolean;
}

/** "action": the user can do something about it. */
export type ArrivalTone = 'positive' | 'negative' | 'action' | 'pending';

type PreviousWalletKey =
  | 'deposit.previousWalletStranded'
  | 'deposit.previousWalletRow'
  | 'deposit.previousWalletSendExecutedRow'
  | 'deposit.previousWalletSendPending'
  | 'deposit.previousWalletLandedRow'
  | 'deposit.previousWalletOnVenueStranded'
  | 'deposit.previousWalletRetryRow'
  | 'deposit.previousWalletOnVenueRow'
  | 'deposit.stateCredited';

export type ArrivalStateKey =
  | PreviousWalletKey
  | 'deposit.stateAwaitingMin'
  | 'deposit.stateStuck'
  | 'deposit.stateSweeping'
  | 'deposit.stateApproving'
  | 'deposit.stateApproveRetry'
  | 'deposit.stateApproveInApp'
  | 'approval.cta';

const SIGN_PHASE_KEYS = {
  ask: 'approval.cta',
  signing: 'deposit.stateApproving',
  signed: 'deposit.stateSweeping',
  failed: 'deposit.stateApproveRetry',
  refused: 'deposit.stateStuck',
} as const;

/** The word beside a deposit. All keys are of `qel`. */
export function arrivalStateKey(
  arrival: DepositArrival,
  signPhase: SignPhase = null,
  signers?: RecoverySigners,
): ArrivalStateKey {
  const previousWallet = previousWalletStateKey(arrival, signers);
  if (previousWallet) return previousWallet;
  const { state, awaitingSignature, awaitingMin } = arrival;
  if (state === 'credited') return 'deposit.stateCredited';
  if (awaitingSignature) {
    return signPhase ? SIGN_PHASE_KEYS[signPhase] : 'deposit.stateApproveInApp';
  }
  if (state === 'detected' && awaitingMin) return 'deposit.stateAwaitingMin';
  return state === 'stuck' ? 'deposit.stateStuck' : 'deposit.stateSweeping';
}

export function arrivalStateTone(
  arrival: DepositArrival,
  signPhase: SignPhase = null,
  signers?: RecoverySigners,
): ArrivalTone {
  switch (previousWalletStateKey(arrival, signers)) {
    case null:
      break;
    case 'deposit.stateCredited':
    case 'deposit.previousWalletLandedRow':
      return 'positive';
    case 'deposit.previousWalletOnVenueRow':
    case 'deposit.previousWalletRetryRow':
      return 'action';
    default:
      return 'pending';
  }
  if (arrival.state === 'credited') return 'positive';
  if (arrival.awaitingSignature) {
    if (signPhase === 'refused') return 'negative';
    return maySign(signPhase) ? 'action' : 'pending';
  }
  return arrival.state === 'stuck' ? 'negative' : 'pending';
}

/** Whether a tap has the signature made. */
export const maySign = (phase: SignPhase): boolean => phase === 'ask' || phase === 'failed';

/** For money that went to a wallet that its owner no longer uses; null for all other. */
function previousWalletStateKey(
  { state, atPreviousWallet, recovery }: DepositArrival,
  signers?: RecoverySigners,
): PreviousWalletKey | null {
  if (state === 'stranded') return 'deposit.previousWalletStranded';
  if (!recovery) {
    return atPreviousWallet && state !== 'credited' ? 'deposit.previousWalletRow' : null;
  }
  switch (recovery.state) {
    case 'sending':
      return recovery.sourceHash
        ? 'deposit.previousWalletSendExecutedRow'
        : 'deposit.previousWalletSendPending';
    case 'landed':
      return 'deposit.previousWalletLandedRow';
    case 'stranded':
      return 'deposit.previousWalletOnVenueStranded';
  }
  if (recovery.signerIsCurrent === true) return 'deposit.stateCredited';
  if (!signers?.recoverySigner) return 'deposit.previousWalletRow';
  return recovery.retryConsentRequired === true
    ? 'deposit.previousWalletRetryRow'
    : 'deposit.previousWalletOnVenueRow';
}

export type ArrivalBodyLine =
  | { key: 'deposit.previousWalletSendPendingBody' }
  | {
      key: 'deposit.previousWalletLandedPartial';
      values: { moved: string; credited: string; fee: string };
    }
  | { key: 'deposit.previousWalletOnVenueStrandedBody'; values: { address: string } };

/** What a word cannot tell. */
export function arrivalBodyLine({ state, recovery }: DepositArrival): ArrivalBodyLine | null {
  if (!recovery || state === 'stranded') return null;
  const { landedAmountUsdc: moved, amountUsdc: credited, feeUsdc: fee, fromAddress } = recovery;
  switch (recovery.state) {
    case 'sending':
      return recovery.sourceHash ? null : { key: 'deposit.previousWalletSendPendingBody' };
    case 'landed':
      return isPositiveDecimal(recovery.unmovedUsdc) && moved && credited && fee
        ? { key: 'deposit.previousWalletLandedPartial', values: { moved, credited, fee } }
        : null;
    case 'stranded':
      return fromAddress
        ? { key: 'deposit.previousWalletOnVenueStrandedBody', values: { address: fromAddress } }
        : null;
    default:
      return null;
  }
}

const isPositiveDecimal = (text = ''): boolean => /^(?=.*[1-9])\d+(\.\d+)?$/.test(text.trim());

export const arrivalNeedsDeviceSignature = (arrival: DepositArrival): boolean =>
  arrival.awaitingSignature && arrivalOnTheWay(arrival);

/** It will be credited without anybody's help. */
export const arrivalOnTheWay = ({ state, atPreviousWallet, recovery }: DepositArrival): boolean =>
  !recovery && !atPreviousWallet && state !== 'stranded' && state !== 'credited';

/** It is worth looking again within seconds. */
export function arrivalCreditingSoon(arrival: DepositArrival): boolean {
  const key = arrivalStateKey(arrival);
  return (
    arrivalOnTheWay(arrival) && key !== 'deposit.stateAwaitingMin' && key !== 'deposit.stateStuck'
  );
}
