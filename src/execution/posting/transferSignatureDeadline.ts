import { currentWalletKind } from '@/auth/wallet/walletKind';
import { EXTERNAL_SIGN_TIMEOUT_MS, WITHDRAW_SIGNATURE_TIMEOUT_MS } from '@/core/signatureDeadline';

/** A little later than the external wallet's own end, whose error says more. */
export const transferSignatureDeadlineMs = (): number =>
  currentWalletKind() === 'external'
    ? EXTERNAL_SIGN_TIMEOUT_MS + 5000
    : WITHDRAW_SIGNATURE_TIMEOUT_MS;
