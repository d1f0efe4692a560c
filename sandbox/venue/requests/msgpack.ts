/*
 * Turns plain values into MessagePack bytes, which the signer hashes, so the same value must give
 * the same bytes each time. pack picks the form by type and calls itself for list items, map keys
 * and map values. packInteger and packLength choose the shortest header that fits, and tagged
 * writes a marker followed by a big-endian number.
 */
import { concatBytes, utf8ToBytes } from '@noble/hashes/utils.js';

/** A bigint is written as a 64-bit unsigned integer, whatever its value. */
export type Packable =
  string | number | bigint | boolean | null | Packable[] | { [key: string]: Packable | undefined };

/** MessagePack: maps in the order of their keys, texts and integers in their shortest form. */
export function pack(value: Packable): Uint8Array {
  if (value === null) return Uint8Array.of(0xc0);
  if (value === false) return Uint8Array.of(0xc2);
  if (value === true) return Uint8Array.of(0xc3);
  if (typeof value === 'bigint') return concatBytes(Uint8Array.of(0xcf), uint64(value));
  if (typeof value === 'number') return packInteger(value);
  if (typeof value === 'string') {
    const bytes = utf8ToBytes(value);
    // The length counts UTF-8 bytes, not characters; up to 31 of them fit in the marker byte.
    return concatBytes(packLength(bytes.length, [0xa0, 31], [0xd9, 0xda, 0xdb]), bytes);
  }
  if (Array.isArray(value)) {
    // Lists and maps have no form with a one-byte length, hence the null: 20 items give dc 00 14.
    const head = packLength(value.length, [0x90, 15], [null, 0xdc, 0xdd]);
    return concatBytes(head, ...value.map(pack));
  }
  // Undefined fields are dropped before counting, otherwise the header would promise more entries
  // than follow.
  const entries = Object.entries(value).filter(([, item]) => item !== undefined);
  return concatBytes(
    packLength(entries.length, [0x80, 15], [null, 0xde, 0xdf]),
    ...entries.flatMap(([key, item]) => [pack(key), pack(item!)]),
  );
}

/** Eight bytes, the highest first. */
export function uint64(value: bigint): Uint8Array {
  const bytes = new Uint8Array(8);
  // DataView writes big-endian by default. A value outside 64 bits wraps round without an error.
  new DataView(bytes.buffer).setBigUint64(0, value);
  return bytes;
}

function packInteger(value: number): Uint8Array {
  // Fractions, NaN and integers beyond 2^53 - 1 throw, as they have no exact integer form here.
  if (!Number.isSafeInteger(value)) throw new Error(`Not an integer: ${value}`);
  if (value >= 0) {
    if (value < 0x80) return Uint8Array.of(value);
    if (value < 0x100) return Uint8Array.of(0xcc, value);
    // For example 300 is 0x012c and becomes cd 01 2c.
    if (value < 0x10000) return tagged(0xcd, 2, (view) => view.setUint16(1, value));
    if (value < 0x100000000) return tagged(0xce, 4, (view) => view.setUint32(1, value));
    return tagged(0xcf, 8, (view) => view.setBigUint64(1, BigInt(value)));
  }
  // Small negatives are their own marker: -1 becomes ff and -32 becomes e0.
  if (value >= -0x20) return Uint8Array.of(value & 0xff);
  if (value >= -0x80) return tagged(0xd0, 1, (view) => view.setInt8(1, value));
  if (value >= -0x8000) return tagged(0xd1, 2, (view) => view.setInt16(1, value));
  if (value >= -0x80000000) return tagged(0xd2, 4, (view) => view.setInt32(1, value));
  return tagged(0xd3, 8, (view) => view.setBigInt64(1, BigInt(value)));
}

/** Short lengths share a byte with their kind; longer ones follow their marker. */
function packLength(
  length: number,
  [shortMarker, longestShort]: [number, number],
  [one, two, four]: [number | null, number, number],
): Uint8Array {
  // The low bits of the marker hold the length, so a map of three entries starts with 0x83.
  if (length <= longestShort) return Uint8Array.of(shortMarker | length);
  if (one !== null && length < 0x100) return Uint8Array.of(one, length);
  if (length < 0x10000) return tagged(two, 2, (view) => view.setUint16(1, length));
  return tagged(four, 4, (view) => view.setUint32(1, length));
}

/**
 * The marker takes byte 0, so each write callback has to start at offset 1 and fill exactly size
 * bytes.
 */
function tagged(marker: number, size: number, write: (view: DataView) => void): Uint8Array {
  const bytes = new Uint8Array(1 + size);
  bytes[0] = marker;
  write(new DataView(bytes.buffer));
  return bytes;
}
