/*
 * Computes the digest by hashing the domain and the message as structs, then hashing both results
 * again behind a two-byte prefix. A struct's hash covers the hash of its type text, followed by
 * one 32-byte word for each field.
 */
import type { TypedField } from '@contract/notation';
import { keccak_256 } from '@noble/hashes/sha3.js';
import { concatBytes, utf8ToBytes } from '@noble/hashes/utils.js';
import { hexToBytes } from '@/lib/hex';
import { EIP712_DOMAIN_FIELDS, type TypedDocument } from './typedDocuments';

/** The 32 bytes that a wallet signs for a document (EIP-712), as far as this app's ones go: flat. */
export function typedDataDigest({ domain, types, primaryType, message }: TypedDocument) {
  return keccak_256(
    concatBytes(
      Uint8Array.of(0x19, 0x01),
      hashStruct('EIP712Domain', EIP712_DOMAIN_FIELDS, { ...domain }),
      hashStruct(primaryType, types[primaryType]!, message),
    ),
  );
}

function hashStruct(
  name: string,
  fields: readonly TypedField[],
  values: Record<string, unknown>,
): Uint8Array {
  // The order comes from the type's field list, not from the keys of the values; another order
  // gives another hash.
  const list = fields.map((field) => `${field.type} ${field.name}`).join(',');
  const words = fields.map((field) => wordOf(field.type, values[field.name]));
  return keccak_256(concatBytes(keccak_256(utf8ToBytes(`${name}(${list})`)), ...words));
}

function wordOf(type: string, value: unknown): Uint8Array {
  if (type === 'string') return keccak_256(utf8ToBytes(String(value)));
  // An address only loses its 0x. Everything else goes through BigInt, so true becomes 1 and "255"
  // becomes ff, padded on the left to 32 bytes.
  const digits = type === 'address' ? String(value).slice(2) : BigInt(value as string).toString(16);
  return hexToBytes(digits.padStart(64, '0'));
}
