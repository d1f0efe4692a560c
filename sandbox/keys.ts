import type { Addr, Doc, Hex, Sig } from '@contract/notation';
import { secp256k1 } from '@noble/curves/secp256k1.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { keccak_256 } from '@noble/hashes/sha3.js';
import { bytesToHex, concatBytes, hexToBytes, utf8ToBytes } from '@noble/hashes/utils.js';
import { hashTypedData } from 'viem/utils';

type HashableDocument = Parameters<typeof hashTypedData>[0];

/** The same name has the same key in every run: a user keeps the address after a restart. */
export function derivedKey(name: string): Uint8Array {
  return sha256(utf8ToBytes(`sandbox wallet: ${name}`));
}

/** In lower case, as the venue sends it. */
export function addressOf(key: Uint8Array): Addr {
  return addressOfPublicKey(secp256k1.getPublicKey(key, false));
}

export function signDigest(digest: Uint8Array, key: Uint8Array): Sig {
  const bytes = secp256k1.sign(digest, key, { prehash: false, format: 'recovered' });
  return {
    r: `0x${bytesToHex(bytes.subarray(1, 33))}`,
    s: `0x${bytesToHex(bytes.subarray(33))}`,
    v: bytes[0] ? 28 : 27,
  };
}

/**
 * Null for what is no signature at all, or the twin that anybody can make of one (high S); a wrong
 * one gives the address of nobody.
 */
export function recoverAddress(digest: Uint8Array, { r, s, v }: Sig): Addr | null {
  try {
    const bytes = concatBytes(Uint8Array.of(v - 27), scalarBytes(r), scalarBytes(s));
    const signature = secp256k1.Signature.fromBytes(bytes, 'recovered');
    if (signature.hasHighS()) return null;
    return addressOfPublicKey(signature.recoverPublicKey(digest).toBytes(false));
  } catch {
    return null;
  }
}

export function typedDataDigest(document: Doc): Uint8Array {
  return hexToBytes(hashTypedData(document as unknown as HashableDocument).slice(2));
}

/** What a wallet signs when it is asked to sign a text. */
export function personalDigest(message: Uint8Array): Uint8Array {
  return keccak_256(
    concatBytes(utf8ToBytes(`\x19Ethereum Signed Message:\n${message.length}`), message),
  );
}

/** The three parts in one text of 130 hex digits, as wallets give it. */
export function joinSig({ r, s, v }: Sig): Hex {
  return `${r}${s.slice(2)}${v.toString(16)}`;
}

export function splitSig(signature: Hex): Sig | null {
  if (!/^0x[0-9a-f]{130}$/i.test(signature)) return null;
  const v = parseInt(signature.slice(130), 16);
  if (v !== 27 && v !== 28) return null;
  return { r: signature.slice(0, 66), s: `0x${signature.slice(66, 130)}`, v };
}

function addressOfPublicKey(uncompressed: Uint8Array): Addr {
  return `0x${bytesToHex(keccak_256(uncompressed.subarray(1)).subarray(12))}`;
}

/** Some signers leave out leading zeros. */
function scalarBytes(hex: Hex): Uint8Array {
  return hexToBytes(hex.slice(2).padStart(64, '0'));
}
