/*
 * Checks the signing functions of one fixed key against viem, which works out the signer on its
 * own from the message and the signature. Key generation runs on a stubbed global `crypto`, so
 * that its draws are known. The stubs are undone after each test.
 */
import { recoverMessageAddress, recoverTypedDataAddress } from 'viem';
import { afterEach, expect, test, vi } from 'vitest';
import { bytesToHex } from '@/lib/hex';
import { actionHash } from '../actions/actionHash';
import { buildCancelAction } from '../actions/orderActions';
import {
  derivePrivateKeyFromSeed,
  generatePrivateKey,
  privateKeyToAddress,
  signL1Action,
  signPersonalMessage,
} from './privateKey';

const KEY = '0123456789abcdef'.repeat(4);
/**
 * In lower case, as `privateKeyToAddress` gives it. viem answers in mixed case, so its addresses
 * are lowered before they are compared.
 */
const ADDRESS = '0xfcad0b19bb29d4674531d6f115237e16afce377c';

afterEach(() => void vi.unstubAllGlobals());

test('a key has one address, with or without "0x"', () => {
  expect(privateKeyToAddress(KEY)).toBe(ADDRESS);
  expect(privateKeyToAddress(`0x${KEY}`)).toBe(ADDRESS);
});

test('another library finds the signer of every action', async () => {
  const halfOrder = 0x7fffffffffffffffffffffffffffffff5d576e7357a4501ddfe92f46681b20a0n;
  const seen = new Set<number>();
  // Sixteen digests are enough to meet both values of `v`. Signing draws nothing at random, so
  // each run meets the same ones. Even ids sign for mainnet, odd ones for the other network.
  for (let oid = 0; oid < 16; oid++) {
    const action = buildCancelAction({ cancels: [{ assetIndex: 0, oid }] });
    const { r, s, v } = signL1Action(action, 1700000000000, KEY, oid % 2 === 0);
    // A field that differs from what was signed raises no error here: it gives another address.
    const signer = await recoverTypedDataAddress({
      domain: {
        name: 'Exchange',
        version: '1',
        chainId: 1337,
        verifyingContract: '0x0000000000000000000000000000000000000000',
      },
      types: {
        Agent: [
          { name: 'source', type: 'string' },
          { name: 'connectionId', type: 'bytes32' },
        ],
      },
      primaryType: 'Agent',
      message: {
        source: oid % 2 === 0 ? 'a' : 'b',
        connectionId: bytesToHex(actionHash(action, 1700000000000)),
      },
      signature: { r, s, v: BigInt(v) },
    });
    expect(signer.toLowerCase()).toBe(ADDRESS);
    // For each `s` the curve order minus `s` would fit as well; only the lower of the two is
    // taken.
    expect(BigInt(s)).toBeLessThanOrEqual(halfOrder);
    seen.add(v);
  }
  expect([...seen].sort()).toEqual([27, 28]);
});

test('another library finds the signer of a personal message', async () => {
  // The dash is one letter but three bytes, so a prefix that counted letters would give another
  // digest.
  const message = 'Vorlo – 2 lines\nand more bytes than letters';
  const signature = signPersonalMessage(message, KEY);
  expect(signature).toMatch(/^0x[0-9a-f]{130}$/);
  expect((await recoverMessageAddress({ message, signature })).toLowerCase()).toBe(ADDRESS);
});

test('a draw that is no key is drawn again, but not for ever', () => {
  // The call under way is already counted: the first draw is all zeros, which is no key, and the
  // second all sevens.
  const fill = vi.fn((bytes: Uint8Array) => bytes.fill(fill.mock.calls.length === 1 ? 0 : 7));
  vi.stubGlobal('crypto', { getRandomValues: fill });
  expect(generatePrivateKey()).toBe('07'.repeat(32));
  // 32 bytes of 0xff lie above the curve order, so all 16 draws fail and the loop ends in the
  // error.
  vi.stubGlobal('crypto', { getRandomValues: (bytes: Uint8Array) => bytes.fill(0xff) });
  expect(generatePrivateKey).toThrow('Could not generate a private key');
});

test('without a secure random source there is no key', () => {
  vi.stubGlobal('crypto', undefined);
  expect(generatePrivateKey).toThrow(/^Secure RNG unavailable \(.+\)/);
});

test('a seed always gives the same key', () => {
  expect(derivePrivateKeyFromSeed('email:a@b.c')).toMatch(/^[0-9a-f]{64}$/);
  expect(derivePrivateKeyFromSeed('email:a@b.c')).toBe(derivePrivateKeyFromSeed('email:a@b.c'));
  expect(derivePrivateKeyFromSeed('email:a@b.c')).not.toBe(derivePrivateKeyFromSeed('email:b'));
});
