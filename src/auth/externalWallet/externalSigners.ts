import { UserError } from '@/i18n/userError';
import type { Hex } from '@/lib/hex';
import { typedDataDigest } from '@/signing/documents/typedDataDigest';
import type { TypedDocument } from '@/signing/documents/typedDocuments';
import { typedDataText } from '@/signing/documents/validatedTypedData';
import { personalSignDigest } from '@/signing/keys/personalMessage';
import { splitSignature, type VenueSignature } from '@/signing/keys/signature';
import { signerOf } from '@/signing/keys/signer';
import { withRequestDiscipline } from './externalSignRequests';
import type { ExternalWalletSession } from './externalWalletSession';
import { hydrateExternalWalletSession } from './externalWalletSessions';
import { noteMissedWallet } from './missedWallet';
import {
  personalSignViaSession,
  signTypedDataViaSession,
  WalletNotConnectedError,
} from './walletConnection';

export class ExternalWalletMismatchError extends UserError {
  override name = 'ExternalWalletMismatchError';

  constructor() {
    super(
      'walletAccountMismatch',
      "The connected wallet is not this account's wallet — switch accounts in your wallet app and try again.",
    );
  }
}

/** Signs for this wallet alone. Fails when the app that holds it is not connected. */
export async function externalSignerOf(boundWallet = '') {
  const session = await hydrateExternalWalletSession(boundWallet);
  if (!session) {
    noteMissedWallet(boundWallet);
    throw new WalletNotConnectedError();
  }
  return {
    signTypedData: makeExternalTypedDataSigner(session, boundWallet),
    signMessage: makeExternalMessageSigner(session, boundWallet),
  };
}

/** @param boundWallet the account's own wallet: nobody else's signature gets out of here */
export const makeExternalTypedDataSigner =
  (session: ExternalWalletSession, boundWallet: string) =>
  async (document: object): Promise<VenueSignature> => {
    const text = typedDataText(document);
    assertBound(session.address, boundWallet);
    const signature = splitSignature(
      await withRequestDiscipline(() => signTypedDataViaSession(session, text)),
    );
    const digest = typedDataDigest(JSON.parse(text) as TypedDocument);
    assertBound(signerOf(digest, signature), boundWallet);
    return signature;
  };

export const makeExternalMessageSigner =
  (session: ExternalWalletSession, boundWallet: string) =>
  async (message: string): Promise<Hex> => {
    assertBound(session.address, boundWallet);
    const signature = await withRequestDiscipline(() => personalSignViaSession(session, message));
    assertBound(signerOf(personalSignDigest(message), splitSignature(signature)), boundWallet);
    return signature;
  };

/** The user of a wallet app may have switched to another account, and what it signs moves its money. */
function assertBound(address: string | null, boundWallet: string): void {
  if (address !== boundWallet.trim().toLowerCase()) throw new ExternalWalletMismatchError();
}
