import { expect, test } from 'vitest';
import { EMPTY_UNIFIED_MARGIN } from '@/venue/account/balances/unifiedMargin';
import type { DexAccount } from '@/venue/account/clearinghouse';
import { isolatedAddMax, isolatedRemoveMax } from './marginLimits';

test.each([
  [{ margin: 100, notional: 1000, leverage: 20 }, 49.99],
  [{ margin: 50.005, notional: 1000, leverage: 20 }, 0],
  [{ margin: 1012.359, notional: 1000, leverage: 0.5 }, 12.34],
  [{ margin: 54.36, notional: 1000, leverage: 20 }, 4.35],
  [{ margin: NaN, notional: 1000, leverage: 20 }, 0],
])('of %o at most %d can be taken', (figures, most) => {
  expect(isolatedRemoveMax(figures)).toBe(most);
});

const withdrawable = (usdc: number) => ({ withdrawable: usdc }) as DexAccount;
const balances = { ...EMPTY_UNIFIED_MARGIN.balances, model: 'standard', available: 7 } as const;
const account = { ready: true, main: withdrawable(100.5), byDex: { xyz: withdrawable(10) } };

test.each([
  ['the main dex', null, { ...account, balances }, 100.5],
  ['a builder dex, with what the main one can send', 'xyz', { ...account, balances }, 108.03],
  ['a builder dex that nobody has read', 'abc', { ...account, balances }, 0],
  [
    'an account with one balance',
    'xyz',
    { ...account, balances: { ...balances, model: 'unified' as const } },
    7,
  ],
])('what can be added on %s', (_, dex, reads, most) => {
  expect(isolatedAddMax(dex, reads)).toBe(most);
});
