import { answerOrTell, api } from '@/core/backend/api';
import type { PreparationContext } from '@/core/timers/preparation';
import { assertSigningAllowed } from '@/settings/posture';
import type { VenueAction } from '@/signing/actions/venueAction';
import { validateSendAssetTypedData } from '@/signing/documents/transferDocuments';
import type { TypedDocument } from '@/signing/documents/typedDocuments';
import { userSignedAction } from '@/signing/documents/userSignedAction';
import type { VenueSignature } from '@/signing/keys/signature';
import { beginDexMove, dropDexAccountSnapshot } from '@/venue/userAccount';
import { signInTime } from '../posting/transferSignatureDeadline';
import { submitUserSignedToVenue } from '../posting/venueSubmits';
import type { MarginSession } from '../session/agentSession';
import { assertSignedIn, still, type OrderOwner } from '../session/orderOwner';
import type { MarginMove } from './marginPlan';

/** Nothing of it has been sent. */
export interface SignedDexTransfer {
  move: MarginMove;
  action: VenueAction;
  nonce: number;
  signature: VenueSignature;
}

/** In the venue's words. */
export class DexTransferRejectedError extends Error {
  override name = 'DexTransferRejectedError';
}

const NOT_PREPARED =
  "Couldn't prepare the margin transfer just now — nothing was sent. Please try again in a moment.";

/** A signature that comes too late, or after somebody else has signed in, is never sent. */
export async function signDexTransfer(
  { owner, signTypedData }: MarginSession,
  move: MarginMove,
  preparation?: PreparationContext,
): Promise<SignedDexTransfer> {
  assertSigningAllowed('sendAsset');
  const request = { body: move, signal: preparation?.signal };
  const preparing = api.POST('/v1/hyperliquid/dex-transfer/prepare', request);
  const { typedData, nonce } = await still(owner, answerOrTell(preparing, NOT_PREPARED));
  const document = validateSendAssetTypedData(typedData as TypedDocument, {
    walletAddress: owner.wallet,
    ...move,
    nonce,
  });
  preparation?.enterSigning();
  const signature = await still(owner, signInTime(signTypedData, document));
  return { move, action: userSignedAction('sendAsset', document), nonce, signature };
}

/** After a lost answer (`isVenueResponseLoss`) the money may have moved. */
export async function postDexTransfer(
  owner: OrderOwner,
  { move, action, nonce, signature }: SignedDexTransfer,
): Promise<void> {
  assertSignedIn(owner);
  const endMove = beginDexMove(owner.wallet, ['', move.dex]);
  try {
    const result = await submitUserSignedToVenue(action, nonce, signature);
    if (!result.ok) {
      throw new DexTransferRejectedError(
        result.message || 'Hyperliquid did not accept the margin transfer.',
      );
    }
  } finally {
    endMove();
    // By the old figures the next order would count on margin that has left.
    dropDexAccountSnapshot(owner.wallet, '');
    dropDexAccountSnapshot(owner.wallet, move.dex);
  }
}
