/*
 * Pins actionHash and agentDigest to fixed results, so that a change in key order, number width or
 * byte layout fails here. The cases cover an order with and without expiry, a cancel with a small
 * order id, and one hash signed for both networks.
 */
import { bytesToHex } from '@noble/hashes/utils.js';
import { expect, test } from 'vitest';
import { leg } from '../testDesk';
import { actionHash, agentDigest } from './signer';

/**
 * Fixed because the nonce is among the hashed bytes; another value would change all expected
 * results.
 */
const NONCE = 1_700_000_000_000;
const ORDER = {
  type: 'order' as const,
  orders: [
    leg({
      p: '97123',
      s: '0.001',
      t: { limit: { tif: 'Gtc' } },
      c: '0x000102030405060708090a0b0c0d0e0f',
    }),
  ],
  grouping: 'na' as const,
};

/** Known hashes of the venue itself. */
test.each([
  [ORDER, undefined, 'a737078bfc4348fa1ac0e59a56bae24c7712eb7e2898abb62b40fd0d4ad2e53a'],
  [ORDER, NONCE + 90_000, 'c396dfc541b8a2727e3203288454225011af7ff9151c36d967c01868d3905abc'],
  [
    { type: 'cancel' as const, cancels: [{ a: 0, o: 7 }] },
    undefined,
    'dff64097565205e5b48cbc81405a005785b786601ba79ec78acdbd15db499190',
  ],
])('$type with expiry %s is hashed as the venue does', (action, expiresAfter, hash) => {
  expect(bytesToHex(actionHash(action, NONCE, expiresAfter))).toBe(hash);
});

test.each([
  ['mainnet', '2f18d2aee8639263da52abc9bddd57f494d61c21b28d054459c4d8ebf995b0c2'],
  ['testnet', '8fa6c91171901fcb70ec0ae868a7e36ecbadc72a1f6d4858b0a65d889bb19368'],
] as const)('an agent on %s signs the known digest', (network, digest) => {
  const hash = actionHash(ORDER, NONCE, NONCE + 90_000);
  expect(bytesToHex(agentDigest(hash, network))).toBe(digest);
});
