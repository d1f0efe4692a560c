import { secp256k1 } from '@noble/curves/secp256k1.js';
import { keccak_256 } from '@noble/hashes/sha3.js';
import { concatBytes } from '@noble/hashes/utils.js';
import { bytesToHex, hexToBytes, type Hex } from '@/lib/hex';
import type { VenueSignature } from './signature';

/** Whose signature this is, in lower case; null for one that nobody can have made. */
export function signerOf(digest: Uint8Array, { r, s, v }: VenueSignature): Hex | null {
  try {
    const bytes = concatBytes(Uint8Array.of(v - 27), hexToBytes(r), hexToBytes(s));
    const key = secp256k1.Signature.fromBytes(bytes, 'recovered').recoverPublicKey(digest);
    return bytesToHex(keccak_256(key.toBytes(false).subarray(1)).subarray(12));
  } catch {
    return null;
  }
}
