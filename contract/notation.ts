/** How the three peers write their values. Types only: they say what a text or a number means. */

/** A decimal in a JSON text: digits, optional fraction, optional leading minus. */
export type Dec = string;

/** UTC time, `2026-08-27T05:58:00Z`. */
export type Iso = string;

/** Milliseconds since the epoch. */
export type Ms = number;

/** Seconds since the epoch. */
export type Sec = number;

/** `0x` and 40 hex digits, compared without case. */
export type Addr = string;

/** `0x` and any number of hex digits. */
export type Hex = string;

/** An empty JSON object. */
export type Empty = Record<string, never>;

/** `r` and `s` are `0x` and 64 hex digits. */
export interface Sig {
  r: Hex;
  s: Hex;
  v: 27 | 28;
}

export interface TypedField {
  name: string;
  type: string;
}

export interface TypedDomain {
  name: string;
  version: string;
  chainId: number;
  verifyingContract: Addr;
}

/** An EIP-712 document as it is handed to a wallet. */
export interface Doc<Message = Record<string, unknown>, PrimaryType extends string = string> {
  domain: TypedDomain;
  types: Record<string, TypedField[]>;
  primaryType: PrimaryType;
  message: Message;
}
