/*
 * Splits wallet signatures with and without "0x", whichever way they count `v`, and refuses texts
 * of another shape.
 */
import { expect, test } from 'vitest';
import { splitSignature } from './signature';

const [r, s] = ['1a'.repeat(32), '2b'.repeat(32)];

test.each([
  ['00', 27],
  ['01', 28],
  ['1b', 27],
  ['1c', 28],
])('a signature that ends in %s has v %i', (end, v) => {
  expect(splitSignature(`0x${r}${s}${end}`)).toEqual({ r: `0x${r}`, s: `0x${s}`, v });
  expect(splitSignature(`${r}${s}${end}`).v).toBe(v);
});

// The last has 130 characters, but "zz" is not hex.
test.each(['', `0x${r}${s}`, `0x${r}${s}1b1b`, `0x${r}${s}zz`])('%s is no signature', (text) => {
  expect(() => splitSignature(text)).toThrow('Unexpected signature length');
});
