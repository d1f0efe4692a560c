import { expect, test } from 'vitest';
import { EMPTY_UNIFIED_MARGIN } from '@/venue/account/balances/unifiedMargin';
import { withdrawableOf } from './withdrawable';

type Account = Parameters<typeof withdrawableOf>[0];

const account = (model: Account['balances']['model'], available: number | null): Account => ({
  ...EMPTY_UNIFIED_MARGIN,
  balances: { ...EMPTY_UNIFIED_MARGIN.balances, model, available },
});
const dex = (withdrawable: number, accountValue = 9) =>
  ({ withdrawable, accountValue }) as Account['main'] & object;

test.each<[string, Account, object]>([
  [
    'a standard account pays out what lies on its main dex',
    { ...account('standard', 12), main: dex(5), byDex: { xyz: dex(7) } },
    { usdc: 5, isAwaited: false, hasBuilderFunds: true },
  ],
  [
    'what is left on a dex after its margin has come home is nothing to wait for',
    { ...account('standard', 12), main: dex(5), byDex: { xyz: dex(0.004, 0.004) } },
    { hasBuilderFunds: false },
  ],
  ['a unified one what is free', account('unified', 12), { usdc: 12, hasBuilderFunds: false }],
  ['an unread one is waited for', account('unknown', null), { usdc: null, isAwaited: true }],
  ['nobody knows it of a portfolio', account('portfolio', null), { usdc: null, isAwaited: false }],
])('%s', (_, read, withdrawable) => {
  expect(withdrawableOf(read)).toMatchObject(withdrawable);
});
