/*
 * Checks the sandbox's own key functions against a viem account with the same private key: both
 * must give the same address and the same signatures.
 */
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { privateKeyToAccount } from 'viem/accounts';
import { expect, test } from 'vitest';
import * as keys from './keys';

const key = keys.derivedKey('someone');
const account = privateKeyToAccount(`0x${bytesToHex(key)}`);

const document = {
  domain: { name: 'a', version: '1', chainId: 1, verifyingContract: account.address },
  types: { Note: [{ name: 'text', type: 'string' }] },
  primaryType: 'Note',
  message: { text: 'é' },
} as const;

test('an address, a signed text and a signed document are those of any other wallet', async () => {
  expect(keys.addressOf(key)).toBe(account.address.toLowerCase());

  // This letter is one character but two bytes in UTF-8, so a length counted in characters would
  // give another digest.
  const digest = keys.personalDigest(utf8ToBytes('é'));
  const signature = keys.joinSig(keys.signDigest(digest, key));
  // Whole signatures can be compared only because neither side mixes in randomness.
  expect(signature).toBe(await account.signMessage({ message: 'é' }));
  expect(keys.recoverAddress(digest, keys.splitSig(signature)!)).toBe(keys.addressOf(key));

  const documentDigest = keys.typedDataDigest(structuredClone(document) as never);
  const signed = keys.joinSig(keys.signDigest(documentDigest, key));
  expect(signed).toBe(await account.signTypedData(document));
});
