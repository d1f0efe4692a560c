import { keccak_256 } from '@noble/hashes/sha3.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';
import { bytesToHex, isAddress, type Hex } from './hex';

/** The address in the letter case in which wallets and exchanges show it. */
export function checksumAddress(address: Hex): Hex {
  const digits = address.slice(2).toLowerCase();
  const hash = bytesToHex(keccak_256(utf8ToBytes(digits))).slice(2);
  const cased = Array.from(digits, (digit, at) =>
    parseInt(hash[at]!, 16) >= 8 ? digit.toUpperCase() : digit,
  );
  return `0x${cased.join('')}`;
}

/** Belongs to nobody: what is sent there is lost. */
const NOBODY = /^0x0{40}$/;

/**
 * For an address that a person enters: in mixed case its letters tell whether one of them is wrong.
 * All in one case it has no checksum.
 */
export function isEnteredAddress(text: string): text is Hex {
  if (!isAddress(text) || NOBODY.test(text)) return false;
  const digits = text.slice(2);
  const isPlain = digits === digits.toLowerCase() || digits === digits.toUpperCase();
  return isPlain || text === checksumAddress(text);
}
