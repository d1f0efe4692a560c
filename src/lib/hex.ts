import { bytesToHex as encode, hexToBytes as decode, utf8ToBytes } from '@noble/hashes/utils.js';

export type Hex = `0x${string}`;

/** Two lower-case digits a byte, after "0x". */
export const bytesToHex = (bytes: Uint8Array): Hex => `0x${encode(bytes)}`;

/** "0x" may be missing. Throws for anything but whole bytes of hex digits. */
export const hexToBytes = (hex: string): Uint8Array =>
  decode(hex.startsWith('0x') ? hex.slice(2) : hex);

/** The bytes of a text, as wallets are shown it. */
export const utf8Hex = (text: string): Hex => bytesToHex(utf8ToBytes(text));

/** An account or contract address, in any letter case. Mixed-case checksums are not checked. */
export const isAddress = (value: unknown): value is Hex =>
  typeof value === 'string' && /^0x[0-9a-fA-F]{40}$/.test(value);
