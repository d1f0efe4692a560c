import { constants, deflateRawSync } from 'node:zlib';
import { describe, expect, test } from 'vitest';
import { inflateRaw } from './inflate';

/** Repeatable noise: what it holds cannot be packed. */
function noise(length: number): Buffer {
  let seed = 7;
  return Buffer.from(
    Array.from({ length }, () => {
      seed = (seed * 48271) % 2147483647;
      return seed & 255;
    }),
  );
}

/** Symbols so unevenly spread that their codes grow beyond the looked-up length. */
const uneven = Buffer.concat(
  Array.from({ length: 17 }, (_, symbol) => Buffer.alloc(2 ** symbol, 65 + symbol)),
);

describe('what zlib packs comes back', () => {
  test.each([
    ['nothing', Buffer.alloc(0), {}],
    ['a run that overlaps itself', Buffer.alloc(5000, 'ab'), {}],
    ['noise, stored', noise(70_000), { level: 0 }],
    ['noise, packed', noise(5000), {}],
    ['text with fixed codes', Buffer.from('{"c":"BTC"}'), { strategy: constants.Z_FIXED }],
    ['long codes', uneven, { strategy: constants.Z_HUFFMAN_ONLY }],
    ['several blocks', Buffer.concat([noise(60_000), Buffer.alloc(60_000, 'price')]), {}],
  ])('%s', (_, bytes, options) => {
    const unpacked = inflateRaw(deflateRawSync(bytes, options));
    expect(Buffer.compare(unpacked, bytes)).toBe(0);
  });
});

test('a frame cannot make the app hold more than the cap', () => {
  const packed = deflateRawSync(Buffer.alloc(1001));
  expect(() => inflateRaw(packed, 1000)).toThrow('deflate: too long');
  expect(inflateRaw(packed, 1001)).toHaveLength(1001);
});

test.each([
  ['no input', [], 'cut short'],
  ['a missing last block', [0b000, 1, 0, 0xfe, 0xff, 65], 'cut short'],
  ['a stored length that contradicts itself', [0b001, 1, 0, 0, 0, 65], 'bad stored length'],
  ['an unknown kind of block', [0b111], 'bad block'],
  ['too many distance codes', [0b101, 0b11111, 0], 'too many codes'],
  ['a match before the first byte', [0x03, 0x02, 0x00], 'distance too far'],
])('%s fails', (_, bytes, reason) => {
  expect(() => inflateRaw(Uint8Array.from(bytes))).toThrow(`deflate: ${reason}`);
});

test('a stream cut anywhere fails, and never ends early as if it were whole', () => {
  const packed = deflateRawSync(Buffer.concat([noise(200), Buffer.from('price '.repeat(50))]));
  for (let length = 0; length < packed.length; length += 1) {
    expect(() => inflateRaw(packed.subarray(0, length))).toThrow('deflate: ');
  }
});
