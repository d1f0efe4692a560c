/*
 * Pins the bytes that are signed, from single MessagePack values up to the agent's digest. The
 * builders make real actions, `actionHash` hashes them with a fixed nonce, and the results are
 * compared with known hex. A change in key order, number width or the optional fields shows up
 * here as a different hash.
 */
import { bytesToHex } from '@noble/hashes/utils.js';
import { expect, test } from 'vitest';
import { agentDigest } from '../keys/agentDigest';
import { buildUpdateIsolatedMarginAction } from './accountActions';
import { actionHash } from './actionHash';
import { encodeMessagePack } from './messagePack';
import { buildCancelAction, buildOrderAction } from './orderActions';
import type { VenueAction, VenueValue } from './venueAction';

/**
 * Both go into the hashes below, so changing either one invalidates the expected values. The
 * expiry lies 90 seconds after the nonce.
 */
const NONCE = 1700000000000;
const EXPIRY = 1700000090000;

const order = buildOrderAction({
  assetIndex: 0,
  isBuy: true,
  price: '97123',
  size: '0.001',
  reduceOnly: false,
  tif: 'Gtc',
  cloid: '0x000102030405060708090a0b0c0d0e0f',
});
const cancel = buildCancelAction({ cancels: [{ assetIndex: 0, oid: 7 }] });
const margin = buildUpdateIsolatedMarginAction({ assetIndex: 3, amountUsd: 5000 });

// Known to be the venue's own hashes of these actions.
test.each<[string, VenueAction, number | undefined, string]>([
  ['order', order, undefined, 'a737078bfc4348fa1ac0e59a56bae24c7712eb7e2898abb62b40fd0d4ad2e53a'],
  ['order', order, EXPIRY, 'c396dfc541b8a2727e3203288454225011af7ff9151c36d967c01868d3905abc'],
  ['cancel', cancel, undefined, 'dff64097565205e5b48cbc81405a005785b786601ba79ec78acdbd15db499190'],
  ['margin', margin, EXPIRY, '3ba4b667d66b02a394d28b41fe3018a11bbba9da02c3d6b1843dab3e1439ebec'],
])('the hash of an %s action is the one the venue makes', (_, action, expiry, hash) => {
  expect(bytesToHex(actionHash(action, NONCE, null, expiry))).toBe(hash);
});

// An expiry of 0 adds nine bytes, a zero marker and eight more, while undefined and null add none.
// A test for truthiness in `actionHash` would make all three equal.
test('an expiry of 0 is hashed, a missing one is not', () => {
  const hashes = [0, undefined, null].map((expiry) =>
    bytesToHex(actionHash(cancel, NONCE, null, expiry)),
  );
  expect(hashes[1]).toBe(hashes[2]);
  expect(hashes[0]).not.toBe(hashes[1]);
});

// The same connection id goes in both times, so the two digests differ by the network flag alone.
test.each([
  [true, '2f18d2aee8639263da52abc9bddd57f494d61c21b28d054459c4d8ebf995b0c2'],
  [false, '8fa6c91171901fcb70ec0ae868a7e36ecbadc72a1f6d4858b0a65d889bb19368'],
])('the agent signs for one network alone (mainnet: %s)', (isMainnet, digest) => {
  const connectionId = actionHash(order, NONCE, null, EXPIRY);
  expect(bytesToHex(agentDigest(connectionId, isMainnet))).toBe(digest);
});

// Read in pieces: 82 opens a map of two, a4 and a6 introduce 'type' and 'cancel', a7 'cancels',
// and 91 a list of one. The order id 7 takes cf and eight bytes because the builder makes it a
// bigint; as a plain number it would be the single byte 07.
test('an action is encoded in the order of its keys', () => {
  expect(bytesToHex(encodeMessagePack(cancel))).toBe(
    '82a474797065a663616e63656ca763616e63656c739182a16100a16fcf0000000000000007',
  );
});

// Mostly values at the edges where the width changes. For -129 the span is 2 * 129 - 1 = 257,
// which is past 255, so it takes two bytes: d1 ff7f.
test.each<[VenueValue, string]>([
  [0, '00'],
  [127, '7f'],
  [128, 'cc80'],
  [256, 'cd0100'],
  [65536, 'ce00010000'],
  [4294967295, 'ceffffffff'],
  [4294967296, 'cf0000000100000000'],
  [5000000000, 'cf000000012a05f200'],
  [Number.MAX_SAFE_INTEGER, 'cf001fffffffffffff'],
  [-32, 'e0'],
  [-33, 'd0df'],
  [-129, 'd1ff7f'],
  [-2500000, 'd2ffd9da60'],
  [-2147483649, 'd3ffffffff7fffffff'],
  [7n, 'cf0000000000000007'],
  [2n ** 64n - 1n, 'cfffffffffffffffff'],
  [null, 'c0'],
  [[true, false], '92c3c2'],
  ['é', 'a2c3a9'],
])('%s is written %s', (value, hex) => {
  expect(bytesToHex(encodeMessagePack(value))).toBe(hex);
});

// Only the start is compared: the length marker and the first content byte. 31 letters fit the
// short form, a0 + 31 = bf, while 32 need d9 and a length byte of 20.
test.each([
  ['x'.repeat(31), 'bf78'],
  ['x'.repeat(32), 'd92078'],
  ['x'.repeat(256), 'da010078'],
  [Array(15).fill(0), '9f00'],
  [Array(16).fill(0), 'dc001000'],
  [Object.fromEntries(Array.from({ length: 16 }, (_, i) => [`k${i}`, 0])), 'de0010a26b30'],
])('long texts, lists and maps carry their length', (value, start) => {
  expect(bytesToHex(encodeMessagePack(value)).slice(0, start.length)).toBe(start);
});

// 2 ** 53 is the first whole number beyond the safe range, and a bigint must fit an unsigned
// 64-bit field. JSON would drop the undefined key.
test.each([1.5, 2 ** 53, NaN, 2n ** 64n, -1n, { c: undefined }])(
  'what would be signed otherwise than it is sent is refused: %s',
  (value) => {
    expect(() => encodeMessagePack(value as VenueValue)).toThrow('msgpack encode failed: ');
  },
);
