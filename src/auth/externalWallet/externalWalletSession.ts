import { checksumAddress } from '@/lib/checksumAddress';
import { isAddress, type Hex } from '@/lib/hex';
import { isRecord } from '@/lib/record';
import type { ApprovedSession } from './signClient.types';

/** What a wallet app has agreed to, as the device keeps it. */
export interface ExternalWalletSession {
  topic: string;
  /** In lower case. */
  address: Hex;
  /** The same with its checksum: wallets and the login service want it so. */
  accountAddress: Hex;
  chainId: number;
  /** What the wallet calls itself. */
  peerName: string;
  /** Brings the wallet app to the front. */
  redirectNative?: string;
  /** In seconds. */
  expiry: number;
}

export function sessionFromStruct({
  topic,
  expiry,
  namespaces,
  peer,
}: ApprovedSession): ExternalWalletSession {
  const account = namespaces.eip155?.accounts[0] ?? '';
  const [family, chain = '', address] = account.split(':');
  const chainId = Number(chain);
  if (family !== 'eip155' || !chain || !Number.isFinite(chainId) || !isAddress(address)) {
    throw new Error('The wallet did not expose an Ethereum account for this session.');
  }
  const { name, redirect } = peer.metadata;
  return {
    topic,
    address: address.toLowerCase() as Hex,
    accountAddress: checksumAddress(address),
    chainId,
    peerName: name ?? 'Wallet',
    ...(redirect?.native && { redirectNative: redirect.native }),
    expiry,
  };
}

/** For what the device has kept. */
export const isSession = (value: unknown): value is ExternalWalletSession =>
  isRecord(value) &&
  ['topic', 'address', 'accountAddress', 'peerName'].every(
    (name) => typeof value[name] === 'string',
  ) &&
  ['chainId', 'expiry'].every((name) => typeof value[name] === 'number');
