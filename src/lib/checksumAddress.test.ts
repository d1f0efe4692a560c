import { expect, test } from 'vitest';
import { checksumAddress, isEnteredAddress } from './checksumAddress';
import type { Hex } from './hex';

test.each<Hex>([
  '0xaf88d065e77c8cC2239327C5EDb3A432268e5831',
  '0x75faf114eafb1BDbe2F0316DF893fd58CE46AA4d',
  '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed',
])('%s is written as everywhere else', (address) => {
  expect(checksumAddress(address.toLowerCase() as Hex)).toBe(address);
});

test.each([
  ['0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed', true, 'as wallets write it'],
  ['0x5aaeb6053f3e94c9b9a09f33669435e7ef1beaed', true, 'in small letters'],
  ['0x5AAEB6053F3E94C9B9A09F33669435E7EF1BEAED', true, 'in capitals'],
  ['0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAee', false, 'with one wrong letter'],
  ['0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeA', false, 'with a digit too few'],
  [`0x${'0'.repeat(40)}`, false, 'which is nobody’s'],
])('%s can be entered: %s, %s', (address, isTaken) => {
  expect(isEnteredAddress(address)).toBe(isTaken);
});
