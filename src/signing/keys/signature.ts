import type { Hex } from '@/lib/hex';

/** As the venue and the backend take one. `r` and `s` have 64 digits, `s` in its low form. */
export interface VenueSignature {
  r: Hex;
  s: Hex;
  v: 27 | 28;
}

/** Takes the 65 bytes that a wallet answers; some wallets count `v` from 0. */
export function splitSignature(signature: string): VenueSignature {
  const digits = signature.replace(/^0x/, '');
  if (!/^[0-9a-fA-F]{130}$/.test(digits)) throw new Error('Unexpected signature length');
  const last = parseInt(digits.slice(128), 16);
  const v = last < 27 ? last + 27 : last;
  if (v !== 27 && v !== 28) throw new Error('Unexpected signature recovery id');
  return { r: `0x${digits.slice(0, 64)}`, s: `0x${digits.slice(64, 128)}`, v };
}
