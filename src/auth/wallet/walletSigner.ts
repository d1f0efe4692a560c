import type { LoginWallet, WalletProvider } from '@contract/login';
import { UserError } from '@/i18n/userError';
import type { Hex } from '@/lib/hex';
import { typedDataText } from '@/signing/documents/validatedTypedData';
import {
  currentAgentKeyBindingGeneration,
  isAuthTeardownActive,
} from '@/signing/keys/agentKeyScope';
import { splitSignature, type VenueSignature } from '@/signing/keys/signature';
import { loadFailureKind } from '@/ui/loading/loadFailure';
import type { AuthSession } from '../login/authSession';
import { currentWalletKind } from './walletKind';
import { personalSignViaProvider } from './walletLink';

/** For whom a signer signs. Another one of these is another signer. */
export type SignerIdentity = Pick<
  AuthSession,
  'subject' | 'embeddedWallet' | 'externalWallet' | 'walletAddress'
>;

/** The login service's wallet as it is now, which may be another one than when a signature began. */
export interface LiveWallet {
  session: () => AuthSession;
  wallet: () => LoginWallet | undefined;
  /** Obtained once: it takes the service a while. */
  provider: WalletProvider | null;
}

export interface WalletSigner {
  signTypedData: (document: object) => Promise<VenueSignature>;
  signMessage: (text: string) => Promise<Hex>;
}

/** Signs with the account's main wallet; a signature that outlives its session is a failure. */
export function createWalletSigner(identity: SignerIdentity, live: LiveWallet): WalletSigner {
  return {
    async signTypedData(document) {
      const text = typedDataText(document);
      if (identity.externalWallet || currentWalletKind() === 'external') {
        return signExternally(identity, live, (signer) => signer.signTypedData(document));
      }
      const assertSessionCurrent = guardSession(identity, live, 'embeddedWallet');
      const { provider, account } = await resolveSigner(identity, live, assertSessionCurrent).catch(
        throwReadable,
      );
      const signature = await provider
        .request({ method: 'eth_signTypedData_v4', params: [account, text] })
        .catch(throwReadable);
      assertSessionCurrent();
      return splitSignature(String(signature));
    },

    async signMessage(text) {
      if (identity.externalWallet) {
        return signExternally(identity, live, (signer) => signer.signMessage(text));
      }
      const assertSessionCurrent = guardSession(identity, live, 'embeddedWallet');
      const { provider, account } = await resolveSigner(identity, live, assertSessionCurrent);
      const signature = await personalSignViaProvider(provider, account, text);
      assertSessionCurrent();
      return signature;
    },
  };
}

/** The login service's wallet signs over the network, whose own words tell nobody what was sent. */
function throwReadable(error: unknown): never {
  const { kind } = loadFailureKind(error);
  if (kind !== 'network' && kind !== 'timeout') throw error;
  throw new UserError('terminal.venueUnreachableNothingSent', 'wallet unreached: nothing was sent');
}

/** Another app holds the key, and its user answers each request there. */
async function signExternally<Signature>(
  identity: SignerIdentity,
  live: LiveWallet,
  sign: (signer: WalletSigner) => Promise<Signature>,
): Promise<Signature> {
  // With the first signature: most people have no such wallet.
  const { externalSignerOf } = await import('../externalWallet/externalSigners');
  const signer = await externalSignerOf(identity.externalWallet ?? identity.walletAddress);
  const assertSessionCurrent = guardSession(identity, live, 'externalWallet');
  const signature = await sign(signer);
  assertSessionCurrent();
  return signature;
}

/** The check that it answers has to follow every wait. */
function guardSession(
  { subject }: SignerIdentity,
  live: LiveWallet,
  kind: 'embeddedWallet' | 'externalWallet',
): () => void {
  const wallet = live.session()[kind];
  const generation = currentAgentKeyBindingGeneration();
  const assertSessionCurrent = () => {
    const now = live.session();
    const isCurrent =
      subject &&
      wallet &&
      now.subject === subject &&
      now[kind] === wallet &&
      generation === currentAgentKeyBindingGeneration() &&
      !isAuthTeardownActive();
    if (!isCurrent) {
      throw new Error(
        'Signing session is no longer active — please retry after re-authenticating.',
      );
    }
  };
  assertSessionCurrent();
  return assertSessionCurrent;
}

async function resolveSigner(
  { walletAddress }: SignerIdentity,
  live: LiveWallet,
  assertSessionCurrent: () => void,
): Promise<{ provider: WalletProvider; account: string }> {
  const wallet = live.wallet();
  if (!wallet) throw new Error('No wallet available to sign.');
  let { provider } = live;
  if (!provider) {
    provider = await wallet.getProvider();
    assertSessionCurrent();
    live.provider = provider;
  }
  const account = await resolveAccount(provider, walletAddress ?? wallet.address);
  assertSessionCurrent();

  const isOwn = (address: string) => address.toLowerCase() === account.toLowerCase();
  if (!isOwn(wallet.address) || (walletAddress && !isOwn(walletAddress))) {
    throw new Error(
      'Signing account does not match the active wallet — please retry after re-authenticating.',
    );
  }
  return { provider, account };
}

/** The account that the wallet itself reports, or the fallback when it reports none. */
export async function resolveAccount(provider: WalletProvider, fallback: string): Promise<string> {
  const accounts = await provider.request({ method: 'eth_accounts' }).catch(() => null);
  const first: unknown = Array.isArray(accounts) ? accounts[0] : null;
  return typeof first === 'string' && first ? first : fallback;
}
