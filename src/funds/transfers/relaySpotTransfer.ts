import { answerOrTell, api } from '@/core/backend/api';
import { relaySignedOutcome } from '@/execution/posting/relaySignedOutcome';
import { signInTime } from '@/execution/posting/transferSignatureDeadline';
import type { MarginSession } from '@/execution/session/agentSession';
import { assertSignedIn, still } from '@/execution/session/orderOwner';
import { errors } from '@/i18n/en/qel/errors';
import { clock } from '@/platform/clock';
import { invalidateBalances } from '@/portfolio/balances/invalidateBalances';
import { assertSigningAllowed } from '@/settings/posture';
import { validateUsdClassTransferTypedData } from '@/signing/documents/transferDocuments';
import { dropDexAccountSnapshot } from '@/venue/userAccount';
import { noteMove } from './usdcMoves';

export interface SpotTransfer {
  /** USDC, as `transferAmountString` writes it. */
  amount: string;
  /** From spot to perps; false: back. */
  toPerp: boolean;
}

/**
 * Has the wallet sign a transfer, and the backend hand it to the venue. After a `RelayTimeoutError`
 * the money may have moved; any other error means that it has not.
 * @param onSigned the last step before the transfer leaves; its failure keeps it here
 */
export async function relaySpotTransfer(
  { owner, signTypedData }: MarginSession,
  { amount, toPerp }: SpotTransfer,
  onSigned: () => Promise<void> | void,
): Promise<void> {
  assertSigningAllowed('usdClassTransfer');
  const path = `/v1/hyperliquid/transfer-to-${toPerp ? 'perp' : 'spot'}` as const;
  const preparing = api.POST(`${path}/prepare`, { body: { amount } });
  const prepared = await still(owner, answerOrTell(preparing, errors.transferNotPrepared));
  const { nonce } = prepared;
  const document = validateUsdClassTransferTypedData(prepared.typedData, { amount, toPerp, nonce });
  const signature = await still(owner, signInTime(signTypedData, document));
  await onSigned();
  assertSignedIn(owner);
  const body = { amount: prepared.amount, nonce, signature };
  noteMove(owner.wallet, Infinity);
  try {
    await relaySignedOutcome(() => api.POST(`${path}/submit`, { body }));
  } finally {
    noteMove(owner.wallet, clock.now());
    readBalancesAgain(owner.wallet);
  }
}

/** By the old figures the next order would count on money that has left. */
export function readBalancesAgain(user: string): void {
  dropDexAccountSnapshot(user, '');
  void invalidateBalances();
}
