import type { SiweRequest } from '@contract/login';
import type { Ms } from '@contract/notation';
import { getAddress } from 'viem/utils';

export interface SignInMessage {
  text: string;
  wallet: SiweRequest;
}

/** What a wallet signs to sign its owner in. */
export function signInMessage(wallet: SiweRequest, nonce: string, now: Ms): SignInMessage {
  const { address, chainId, domain, uri } = wallet;
  const lines = [
    `${domain} wants you to sign in with your Ethereum account:`,
    address,
    '',
    'This shows that the wallet is yours. It moves no money.',
    '',
    `URI: ${uri}`,
    'Version: 1',
    `Chain ID: ${chainId.split(':')[1]}`,
    `Nonce: ${nonce}`,
    `Issued At: ${new Date(now).toISOString()}`,
  ];
  return { text: lines.join('\n'), wallet };
}

/** The form in which capitals guard against a slip. */
export const isChecksummed = (value: unknown): boolean =>
  typeof value === 'string' && /^0x[0-9a-f]{40}$/i.test(value) && getAddress(value) === value;
