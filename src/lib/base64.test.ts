import { expect, test } from 'vitest';
import { base64Bytes, base64Url, base64UrlBytes } from './base64';

test('every byte comes back, whatever the padding', () => {
  const bytes = Uint8Array.from({ length: 256 }, (_, index) => index);
  for (const length of [0, 1, 2, 3, 256]) {
    const part = bytes.subarray(0, length);
    expect(base64Bytes(Buffer.from(part).toString('base64'))).toEqual(part);
  }
});

test.each([
  ['QQ', 'bad length'],
  ['QUFBQQ', 'bad length'],
  ['QUFBQ===', 'bad length'],
  ['QQ==QUFB', 'bad character'],
  ['QU B', 'bad character'],
  ['QUé=', 'bad character'],
  ['QU-_', 'bad character'],
])('%j is refused: %s', (text, reason) => {
  expect(() => base64Bytes(text)).toThrow(`base64: ${reason}`);
});

test('the form for addresses goes both ways', () => {
  const bytes = Uint8Array.from({ length: 256 }, (_, index) => 255 - index);
  for (const length of [0, 1, 2, 3, 32, 256]) {
    const part = bytes.subarray(0, length);
    expect(base64Url(part)).toBe(Buffer.from(part).toString('base64url'));
    expect(base64UrlBytes(Buffer.from(part).toString('base64'))).toEqual(part);
    expect(base64UrlBytes(base64Url(part))).toEqual(part);
  }
  expect(() => base64UrlBytes('QUJDR')).toThrow('bad length');
});
