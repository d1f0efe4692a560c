import { keccak_256 } from '@noble/hashes/sha3.js';
import { concatBytes } from '@noble/hashes/utils.js';
import { hexToBytes } from '@/lib/hex';
import { bigEndian, encodeMessagePack } from './messagePack';
import type { VenueAction } from './venueAction';

/** Nonce and expiry in milliseconds. An expiry of 0 is one; only an absent one is left out. */
export function actionHash(
  action: VenueAction,
  nonce: number,
  vaultAddress?: string | null,
  expiresAfter?: number | null,
): Uint8Array {
  return keccak_256(
    concatBytes(
      encodeMessagePack(action),
      Uint8Array.from(bigEndian(nonce, 8)),
      vaultAddress ? Uint8Array.from([1, ...hexToBytes(vaultAddress)]) : Uint8Array.of(0),
      expiresAfter == null ? Uint8Array.of() : Uint8Array.from([0, ...bigEndian(expiresAfter, 8)]),
    ),
  );
}
