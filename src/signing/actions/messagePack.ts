import { utf8ToBytes } from '@noble/hashes/utils.js';
import type { VenueValue } from './venueAction';

/**
 * The MessagePack form that the venue hashes: maps in the order of their keys and everything in
 * its shortest form, but a bigint always as uint64. Common encoders write whole numbers from 2^32
 * on as floats, and undefined as nil; either would give a signature that belongs to nobody.
 */
export function encodeMessagePack(value: VenueValue): Uint8Array {
  const out: number[] = [];
  write(out, value);
  return Uint8Array.from(out);
}

function write(out: number[], value: VenueValue): void {
  if (value === null) out.push(0xc0);
  else if (typeof value === 'boolean') out.push(value ? 0xc3 : 0xc2);
  else if (typeof value === 'string') writeText(out, value);
  else if (typeof value === 'number') writeInteger(out, value);
  else if (typeof value === 'bigint') writeUint64(out, value);
  else if (Array.isArray(value)) writeList(out, value);
  else if (typeof value === 'object') writeMap(out, value as Record<string, VenueValue>);
  else throw new Error(`msgpack encode failed: no form for ${typeof value}`);
}

function writeList(out: number[], list: readonly VenueValue[]): void {
  writeLength(out, list.length, { short: 0x90, shortMax: 15, long: 0xdc });
  for (const item of list) write(out, item);
}

function writeMap(out: number[], map: Record<string, VenueValue>): void {
  const entries = Object.entries(map);
  writeLength(out, entries.length, { short: 0x80, shortMax: 15, long: 0xde });
  for (const [key, value] of entries) {
    writeText(out, key);
    write(out, value);
  }
}

function writeText(out: number[], text: string): void {
  const bytes = utf8ToBytes(text);
  if (bytes.length > 31 && bytes.length < 2 ** 8) out.push(0xd9, bytes.length);
  else writeLength(out, bytes.length, { short: 0xa0, shortMax: 31, long: 0xda });
  for (const byte of bytes) out.push(byte);
}

/** The marker of a 32-bit length follows that of a 16-bit one. */
function writeLength(
  out: number[],
  length: number,
  { short, shortMax, long }: { short: number; shortMax: number; long: number },
): void {
  if (length <= shortMax) out.push(short + length);
  else if (length < 2 ** 16) out.push(long, ...bigEndian(length, 2));
  else out.push(long + 1, ...bigEndian(length, 4));
}

function writeInteger(out: number[], value: number): void {
  if (!Number.isSafeInteger(value)) {
    throw new Error(`msgpack encode failed: ${value} is not a whole number`);
  }
  if (value >= -32 && value < 128) {
    out.push(value & 0xff);
    return;
  }
  // A negative number gives one of its bits to the sign.
  const span = value < 0 ? -2 * value - 1 : value;
  const width = span < 2 ** 8 ? 0 : span < 2 ** 16 ? 1 : span < 2 ** 32 ? 2 : 3;
  out.push((value < 0 ? 0xd0 : 0xcc) + width, ...bigEndian(value, 2 ** width));
}

function writeUint64(out: number[], value: bigint): void {
  if (BigInt.asUintN(64, value) !== value) {
    throw new Error(`msgpack encode failed: ${value} does not fit 64 bits`);
  }
  const [high, low] = [value >> 32n, value & 0xffffffffn];
  out.push(0xcf, ...bigEndian(Number(high), 4), ...bigEndian(Number(low), 4));
}

/** The lowest bytes of a whole number, the highest first; a negative one as two's complement. */
export function bigEndian(value: number, size: number): number[] {
  return Array.from({ length: size }, (_, i) => Math.floor(value / 256 ** (size - 1 - i)) & 0xff);
}
