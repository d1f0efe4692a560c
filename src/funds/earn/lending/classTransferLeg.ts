import { signInTime } from '@/execution/posting/transferSignatureDeadline';
import { parseSimpleAnswer } from '@/execution/posting/venueAnswers';
import { isVenueResponseLoss } from '@/execution/posting/venueErrors';
import type { MarginSession } from '@/execution/session/agentSession';
import { assertSignedIn, still, type OrderOwner } from '@/execution/session/orderOwner';
import { errors } from '@/i18n/en/qel/errors';
import { UserError } from '@/i18n/userError';
import { canonicalDecimal } from '@/signing/actions/venueNumber';
import { validateUsdClassTransferTypedData } from '@/signing/documents/transferDocuments';
import { buildUsdClassTransferTypedData } from '@/signing/documents/typedDocuments';
import { userSignedAction } from '@/signing/documents/userSignedAction';
import { dropDexAccountSnapshot } from '@/venue/userAccount';
import { askUntilKnown } from '../../ledgerProof/askUntilKnown';
import { confirmedTransfers } from '../../ledgerProof/lateRows';
import {
  clearPendingSpotTransfer,
  setPendingSpotTransfer,
} from '../../ledgerProof/pendingSpotTransfer';
import {
  SPOT_TRANSFER_RESNAPSHOT_AFTER_MS,
  SPOT_TRANSFER_RESOLVE_WINDOW_MS,
  type PendingSpotTransfer,
} from '../../ledgerProof/spotTransferLedger';
import {
  noteAnswerLost,
  noteTransferVerdict,
  settleSpotTransfer,
} from '../../transfers/settleSpotTransfer';
import { EarnUnconfirmedError, fail } from './earnErrors';
import type { EarnRoad } from './earnRoad';
import { readIdentity } from './ledgerSnapshot';

/**
 * Moves USDC from Perps to Spot, from where it can be lent. Resolves when it has moved. After an
 * `EarnUnconfirmedError` it may still move, and its record stays; any other error means that nothing
 * has.
 *
 * Answers what forgets the record. For as long as it is there, an app that ends before the USDC is
 * lent finds it after its next start, and brings the USDC back.
 * @param usdc as `transferAmountString` writes it
 */
export async function classTransferLeg(
  { owner, signTypedData }: MarginSession,
  usdc: string,
  road: EarnRoad,
): Promise<() => Promise<void>> {
  const { wallet } = owner;
  const startedAt = road.now();
  const isUpToDate = confirmedTransfers.areListed(
    wallet,
    startedAt,
    ({ amount, toPerp }) => amount === usdc && !toPerp,
  );
  let identity = await readIdentity(owner, road, isUpToDate);

  const intent = { amount: canonicalDecimal(usdc)!, toPerp: false, nonce: road.nextNonce() };
  const document = validateUsdClassTransferTypedData(
    buildUsdClassTransferTypedData(intent),
    intent,
  );
  const signature = await still(owner, signInTime(signTypedData, document));
  if (road.now() - startedAt > SPOT_TRANSFER_RESNAPSHOT_AFTER_MS) {
    identity = await readIdentity(owner, road, isUpToDate);
  }

  const record: PendingSpotTransfer = {
    amount: usdc,
    tapAt: road.now(),
    ...identity,
    toPerp: false,
    forEarn: true,
  };
  const forget = () => clearPendingSpotTransfer(wallet, record);
  // Whoever finds the record must not give it up while the answer is awaited.
  noteTransferVerdict(record, 'unknown');
  await setPendingSpotTransfer(wallet, record).catch(fail(errors.earnNotSecured));
  try {
    assertSignedIn(owner);
    const action = userSignedAction('usdClassTransfer', document);
    const posting = road.post(action, intent.nonce, signature);
    // By the old figure the next order would count on money that has left.
    const result = parseSimpleAnswer(
      await posting.finally(() => dropDexAccountSnapshot(wallet, '')),
    );
    if (!result.ok) throw new Error(result.message || 'Hyperliquid did not accept the transfer.');
  } catch (error) {
    if (isVenueResponseLoss(error)) {
      await findLostTransfer(owner, record, road);
      return forget;
    }
    noteTransferVerdict(record, 'not-moved');
    await forget();
    throw error;
  }
  noteTransferVerdict(record, 'moved');
  confirmedTransfers.expect(wallet, record);
  return forget;
}

/** Resolves when the ledger shows the transfer. */
async function findLostTransfer(
  owner: OrderOwner,
  record: PendingSpotTransfer,
  road: EarnRoad,
): Promise<void> {
  noteAnswerLost(record);
  const verdict = await askUntilKnown(owner, road, SPOT_TRANSFER_RESOLVE_WINDOW_MS, () =>
    settleSpotTransfer(owner.wallet, record),
  );
  if (verdict === 'moved') return;
  if (verdict === 'not-moved') {
    throw new UserError('terminal.transferNotApplied', 'transfer not made: nothing moved');
  }
  const { amount } = record;
  throw new EarnUnconfirmedError(
    'earnTransferUnconfirmed',
    `The transfer of ${amount} USDC wasn't confirmed by the venue and may still go through — nothing else was changed. Try again in a minute.`,
    { amount },
  );
}
