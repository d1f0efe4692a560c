import type { WalletProvider } from '@contract/login';
import { api } from '@/core/backend/api';
import { utf8Hex, type Hex } from '@/lib/hex';

export interface WalletLinkRequest {
  walletAddress: string;
  provider: 'privy' | 'mock';
  signMessage: (text: string) => Promise<string>;
}

interface LinkRetries extends WalletLinkRequest {
  /** False once the user has signed out. */
  isWanted: () => boolean;
}

const LINK_ATTEMPTS = 3;
const FIRST_PAUSE_MS = 1000;

/** Each attempt signs a new challenge: a challenge serves once. */
export async function linkPrimaryWalletWithRetry({
  isWanted,
  ...request
}: LinkRetries): Promise<void> {
  for (let attempt = 0; ; attempt++) {
    try {
      return await linkPrimaryWallet(request);
    } catch (error) {
      if (attempt === LINK_ATTEMPTS - 1) throw error;
      await new Promise((resolve) => setTimeout(resolve, FIRST_PAUSE_MS * 2 ** attempt));
      if (!isWanted()) throw error;
    }
  }
}

/** Proves to the backend that the signed-in user holds this wallet. */
export async function linkPrimaryWallet({
  walletAddress,
  provider,
  signMessage,
}: WalletLinkRequest): Promise<void> {
  const { data: challenge } = await api.POST('/v1/auth/wallet-challenge');
  if (!challenge) throw new Error('Could not start wallet verification.');
  const signature = await signMessage(buildWalletLinkMessage(challenge));
  const { error } = await api.POST('/v1/auth/session', {
    body: { walletAddress, provider, nonce: challenge.nonce, signature },
  });
  if (error) throw new Error('Could not verify wallet ownership.');
}

/** The backend builds the same text: any other byte is another signer. */
export function buildWalletLinkMessage(challenge: {
  subject: string;
  nonce: string;
  chainId: number;
}): string {
  return [
    'Vorlo wallet link',
    `subject: ${challenge.subject}`,
    `nonce: ${challenge.nonce}`,
    `chain: ${Math.trunc(challenge.chainId)}`,
  ].join('\n');
}

export async function personalSignViaProvider(
  provider: WalletProvider,
  address: string,
  text: string,
): Promise<Hex> {
  const signature = await provider.request({
    method: 'personal_sign',
    params: [utf8Hex(text), address],
  });
  if (typeof signature !== 'string' || !/^0x[0-9a-fA-F]{130}$/.test(signature)) {
    throw new Error('Wallet returned an invalid signature.');
  }
  return signature as Hex;
}
