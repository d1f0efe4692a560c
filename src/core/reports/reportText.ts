import { quietly } from '../quietly';

/** In this order: a token or an address would otherwise match as a run of digits inside it. */
const MASKS: readonly [RegExp, string][] = [
  // "eyJ" is how every text that begins like a JSON record is encoded.
  [/eyJ[\w-]{8,}\.[\w-]{8,}(?:\.[\w-]+)?/g, '<token>'],
  [/0x[\da-f]{8,}/gi, '0x…'],
  [/[a-z\d._%+-]{1,64}@(?:[a-z\d-]+\.)+[a-z]{2,}/gi, '<email>'],
  [/[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}/gi, '<uuid>'],
  [/[\da-f]{32,}/gi, '<hex>'],
  [/\d{9,}/g, '<n>'],
];

/** Without tokens, addresses, e-mail addresses, ids and long numbers. */
export const maskSensitive = (text: string): string =>
  quietly(() => MASKS.reduce((masked, [secret, mask]) => masked.replace(secret, mask), text)) ?? '';

/** At most `max` units, and no half of a character at the end. */
export function clip(text: string, max: number): string {
  const cut = text.slice(0, max);
  return cut.length < text.length ? cut.replace(/[\uD800-\uDBFF]$/, '') : cut;
}

/**
 * Short and without secrets. A long text is cut before it is masked, to bound the work; what the
 * cut may have left of a secret is dropped, since half of one would not be recognised.
 */
export function tidy(text: string, max: number): string {
  if (max <= 0) return '';
  return clip(maskSensitive(text.length > 4 * max ? cutAtSpace(text, 4 * max) : text), max);
}

/** Drops at most 200 units more than asked. */
function cutAtSpace(text: string, max: number): string {
  const torn = /\S*$/.exec(text.slice(Math.max(0, max - 200), max))!;
  return text.slice(0, max - torn[0].length);
}
