/** Numbers that look random and are the same in every run: all of them come from a key. */

/** 32 bits of a text and a seed. */
export function keyOf(seed: number, text: string): number {
  let key = seed | 0;
  for (let i = 0; i < text.length; i++) key = mix(key, text.charCodeAt(i));
  return key;
}

/** A new key from a key and a whole number. */
export function mix(key: number, value: number): number {
  let h = Math.imul(key ^ (value + 0x9e3779b9), 0x85ebca6b);
  h = Math.imul(h ^ (h >>> 13), 0xc2b2ae35);
  h = Math.imul(h ^ (h >>> 16), 0x27d4eb2f);
  return h ^ (h >>> 15);
}

/** From 0 up to 1. */
export const unit = (key: number): number => (key >>> 0) / 0x100000000;

/** 64 hex digits after `0x`, as the hash of a transaction. */
export function hashText(key: number, value: number): string {
  let text = '0x';
  let part = mix(key, value);
  for (let i = 0; i < 8; i++) {
    part = mix(part, i);
    text += (part >>> 0).toString(16).padStart(8, '0');
  }
  return text;
}
