import { expect, test } from 'vitest';
import { base64Bytes } from './base64';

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
