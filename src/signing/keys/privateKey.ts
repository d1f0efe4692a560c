import { secp256k1 } from '@noble/curves/secp256k1.js';
import { keccak_256 } from '@noble/hashes/sha3.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';
import { bytesToHex, hexToBytes, type Hex } from '@/lib/hex';
import { randomBytes } from '@/platform/randomBytes';
import { actionHash } from '../actions/actionHash';
import type { VenueAction } from '../actions/venueAction';
import { agentDigest } from './agentDigest';
import { personalSignDigest } from './personalMessage';
import type { VenueSignature } from './signature';

/*
 * Everything that takes or gives a private key, as 64 hex digits. Only the key store and the mock
 * sign-in may import this file; the lint checks it.
 */

const MAX_DRAWS = 16;

export function generatePrivateKey(): string {
  for (let draw = 0; draw < MAX_DRAWS; draw++) {
    const key = randomBytes(32);
    if (secp256k1.utils.isValidSecretKey(key)) return bytesToHex(key).slice(2);
  }
  throw new Error('Could not generate a private key');
}

/** Costs nearly as much as a signature: not for the road of an order. */
export function privateKeyToAddress(privateKey: string): Hex {
  const publicKey = secp256k1.getPublicKey(hexToBytes(privateKey), false);
  return bytesToHex(keccak_256(publicKey.subarray(1)).subarray(12));
}

/** The same key for the same seed, for wallets of the mock sign-in. */
export function derivePrivateKeyFromSeed(seed: string): string {
  let key = keccak_256(utf8ToBytes(`vorlo-preview-wallet-key-1:${seed}`));
  while (!secp256k1.utils.isValidSecretKey(key)) key = keccak_256(key);
  return bytesToHex(key).slice(2);
}

/** The agent's signature of a venue action. */
export function signL1Action(
  action: VenueAction,
  nonce: number,
  privateKey: string,
  isMainnet: boolean,
  vaultAddress?: string | null,
  expiresAfter?: number | null,
): VenueSignature {
  const connectionId = actionHash(action, nonce, vaultAddress, expiresAfter);
  return signDigest(agentDigest(connectionId, isMainnet), privateKey);
}

/** As a wallet answers `personal_sign`: "0x" and 130 hex digits. */
export function signPersonalMessage(text: string, privateKey: string): Hex {
  const { r, s, v } = signDigest(personalSignDigest(text), privateKey);
  return `${r}${s.slice(2)}${v.toString(16)}` as Hex;
}

function signDigest(digest: Uint8Array, privateKey: string): VenueSignature {
  const signature = secp256k1.sign(digest, hexToBytes(privateKey), {
    prehash: false, // or the library signs a hash of the digest
    format: 'recovered',
  });
  const digits = bytesToHex(signature).slice(2);
  return {
    r: `0x${digits.slice(2, 66)}`,
    s: `0x${digits.slice(66)}`,
    v: signature[0] === 1 ? 28 : 27,
  };
}
