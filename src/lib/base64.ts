const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/';
const NO_DIGIT = 64;

const DIGITS = new Uint8Array(128).fill(NO_DIGIT);
for (let digit = 0; digit < 64; digit += 1) DIGITS[ALPHABET.charCodeAt(digit)] = digit;

/** Decodes standard base64, padded to a multiple of four characters. Throws on anything else. */
export function base64Bytes(text: string): Uint8Array {
  let end = text.length;
  while (end > 0 && text[end - 1] === '=') end -= 1;
  if (text.length % 4 !== 0 || end % 4 === 1) throw new Error('base64: bad length');

  const bytes = new Uint8Array((end * 3) >> 2);
  let at = 0;
  let bits = 0;
  let held = 0;
  for (let index = 0; index < end; index += 1) {
    const code = text.charCodeAt(index);
    const digit = code < 128 ? DIGITS[code]! : NO_DIGIT;
    if (digit === NO_DIGIT) throw new Error('base64: bad character');
    held = (held << 6) | digit;
    bits += 6;
    if (bits < 8) continue;
    bits -= 8;
    bytes[at] = held >> bits;
    at += 1;
  }
  return bytes;
}

/** Standard base64, padded. */
export function base64(bytes: Uint8Array): string {
  let text = '';
  let bits = 0;
  let held = 0;
  for (const byte of bytes) {
    held = (held << 8) | byte;
    for (bits += 8; bits >= 6; bits -= 6) text += ALPHABET[(held >> (bits - 6)) & 63];
    held &= 63;
  }
  if (bits > 0) text += ALPHABET[(held << (6 - bits)) & 63];
  return text.padEnd(Math.ceil(text.length / 4) * 4, '=');
}

/** The form for addresses and passkeys: "-" and "_" for the last two digits, and no padding. */
export const base64Url = (bytes: Uint8Array): string => normalizeBase64Url(base64(bytes));

/** One text for what devices write in either alphabet, with or without padding. */
export const normalizeBase64Url = (text: string): string =>
  text.trim().replaceAll('+', '-').replaceAll('/', '_').replace(/=+$/, '');

export function base64UrlBytes(text: string): Uint8Array {
  const digits = normalizeBase64Url(text).replaceAll('-', '+').replaceAll('_', '/');
  return base64Bytes(digits.padEnd(Math.ceil(digits.length / 4) * 4, '='));
}
