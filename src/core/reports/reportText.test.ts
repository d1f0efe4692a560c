import { expect, test } from 'vitest';
import { clip, maskSensitive, tidy } from './reportText';

const WALLET = '0x' + 'aB12'.repeat(10);
const HASH = 'ab12'.repeat(10);
const JWT = 'eyJhbGciOiJFUzI1NiJ9.eyJzdWIiOiJwcml2eSJ9.c2lnbmF0dXJl_-x';

test.each([
  [`wallet ${WALLET}.`, 'wallet 0x….'],
  [`hash ${HASH}`, 'hash <hex>'],
  [`Bearer ${JWT}`, 'Bearer <token>'],
  ['to ann.b+x@mail.example.org now', 'to <email> now'],
  ['id 6f9619ff-8b86-d011-b42d-00c04fc964ff', 'id <uuid>'],
  ['order 5000000001 of 12345678', 'order <n> of 12345678'],
  ['0x1234 BTC at 61234.5', '0x1234 BTC at 61234.5'],
])('%s', (text, masked) => {
  expect(maskSensitive(text)).toBe(masked);
});

test('half a secret at the cut does not go out', () => {
  const words = 'word '.repeat(239);
  const text = `${words}${WALLET.slice(0, 9)}${'z'.repeat(8000)}`;
  expect(tidy(text, 300)).toBe(words.slice(0, 300));
  // 4 × 10 units hold the first digits of the key alone, which no mask would know.
  expect(tidy(`${' '.repeat(35)}${WALLET}`, 10)).not.toContain('0x');
  expect(tidy(`key:${' '.repeat(3)}${JWT}${JWT}`, 10)).toBe('key:   ');
});

test('no half of a character is left at the end', () => {
  expect(clip('ab😀', 3)).toBe('ab');
  expect(clip('ab😀', 4)).toBe('ab😀');
});
