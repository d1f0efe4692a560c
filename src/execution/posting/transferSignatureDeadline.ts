import { currentWalletKind } from '@/auth/wallet/walletKind';
import {
  EXTERNAL_SIGN_TIMEOUT_MS,
  WITHDRAW_SIGNATURE_TIMEOUT_MS,
  withSignatureDeadline,
} from '@/core/timers/signatureDeadline';
import type { VenueSignature } from '@/signing/keys/signature';

/** A little later than the external wallet's own end, whose error says more. */
export const transferSignatureDeadlineMs = (): number =>
  currentWalletKind() === 'external'
    ? EXTERNAL_SIGN_TIMEOUT_MS + 5000
    : WITHDRAW_SIGNATURE_TIMEOUT_MS;

/** Has the main wallet sign a document, and gives it up when it stays silent. */
export const signInTime = (
  signTypedData: (document: object) => Promise<VenueSignature>,
  document: object,
) => withSignatureDeadline(signTypedData, transferSignatureDeadlineMs())(document);
