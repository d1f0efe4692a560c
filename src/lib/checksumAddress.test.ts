import { expect, test } from 'vitest';
import { checksumAddress } from './checksumAddress';
import type { Hex } from './hex';

test.each<Hex>([
  '0xaf88d065e77c8cC2239327C5EDb3A432268e5831',
  '0x75faf114eafb1BDbe2F0316DF893fd58CE46AA4d',
  '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed',
])('%s is written as everywhere else', (address) => {
  expect(checksumAddress(address.toLowerCase() as Hex)).toBe(address);
});
