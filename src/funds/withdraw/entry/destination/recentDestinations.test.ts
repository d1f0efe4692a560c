import { expect, test } from 'vitest';
import { recentDestinations } from './recentDestinations';

test('each destination stands there once, by its network and in any letter case', () => {
  const rows = [
    { destAddress: '0xAb', state: 'stuck' },
    { destAddress: '0xab', state: 'arrived' },
    { destAddress: '0xAB', state: 'submitted', network: 'arbitrum' },
    { destAddress: '0xab', state: 'submitted', network: 'hyperliquid' },
    { destAddress: '0xcd', state: 'stuck' },
  ] as const;
  expect(recentDestinations(rows)).toEqual([rows[1], rows[3]]);
});
