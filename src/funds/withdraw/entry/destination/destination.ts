import type { NetworkId } from '@/funds/networks/networks';
import type { DepositRail } from '@/funds/rail/useDepositRail';
import { isEnteredAddress } from '@/lib/checksumAddress';
import { POSTURE } from '@/settings/posture';
import { PERMIT_CHAIN } from '@/signing/documents/depositPermit';

/** Where the USDC goes. On another network than its own an address may belong to nobody. */
export interface Destination {
  /** As it was entered, with the spaces around it. */
  address: string;
  network: NetworkId | null;
}

interface Surroundings {
  /** Of the user. */
  wallet: string | undefined;
  /** What arrives in that wallet on Arbitrum is taken to the venue at once. */
  isWalletSwept: boolean;
  /** Whether the backend lets USDC go to other accounts of the venue; null while it is not known. */
  isSendOffered: boolean | null;
}

export interface CheckedDestination {
  /** Without the spaces. */
  address: string;
  problem: 'withdraw.invalidAddress' | 'withdraw.tokenContract' | 'withdraw.hlSelfSend' | null;
  /** USDC may go there, but its user should know. */
  warning: 'withdraw.ownWalletSwept' | null;
  /** None is chosen, or USDC cannot go there now. */
  lacksNetwork: boolean;
  /** USDC can go there. */
  isGood: boolean;
}

export function checkDestination(
  { address: entered, network }: Destination,
  { wallet, isWalletSwept, isSendOffered }: Surroundings,
): CheckedDestination {
  const address = entered.trim();
  const isSend = network === 'hyperliquid';
  const isOwn = address.toLowerCase() === wallet?.toLowerCase();
  const ownProblem = isOwn && isSend ? 'withdraw.hlSelfSend' : null;
  const addressProblem = isUsdcItself(address) ? 'withdraw.tokenContract' : ownProblem;
  const problem = isEnteredAddress(address) ? addressProblem : 'withdraw.invalidAddress';
  return {
    address,
    problem: entered === '' ? null : problem,
    warning: isOwn && network === 'arbitrum' && isWalletSwept ? 'withdraw.ownWalletSwept' : null,
    lacksNetwork: network === null || (isSend && isSendOffered === false),
    isGood: problem === null && network !== null && (!isSend || isSendOffered === true),
  };
}

/** People compare this address with their exchange's, and copy it: what is sent there is lost. */
const isUsdcItself = (address: string): boolean =>
  address.toLowerCase() === PERMIT_CHAIN[POSTURE.network].usdc;

/** A page that has just opened has no answer of its own yet, which is no refusal. */
export function sendOffer({
  hlTransfersEnabled,
  railBody,
  readFailure,
}: Pick<DepositRail, 'hlTransfersEnabled' | 'railBody' | 'readFailure'>): boolean | null {
  if (hlTransfersEnabled) return true;
  const isRefused = railBody !== undefined && railBody.hlTransfersEnabled !== true;
  return isRefused || readFailure !== undefined ? false : null;
}
