import { expect, test } from 'vitest';
import type { DexAccount } from '../clearinghouse';
import { UNKNOWN_ACCOUNT_BALANCES } from './balances';
import { openCrossValue, priceReserve } from './priceReserve';

const dex = (crossNtlPos?: number) => ({ crossNtlPos }) as DexAccount;

test.each([
  ['standard', 1000, dex(4500), 4.5],
  ['unified', 1000, dex(4500), 6.5],
  ['standard', 1000, dex(), 0],
  // A large position must not take everything.
  ['standard', 20, dex(90_000), 2],
] as const)('of a %s account with %s USDC "Max" leaves what prices may take', (...row) => {
  const [model, available, main, reserve] = row;
  const balances = { ...UNKNOWN_ACCOUNT_BALANCES, model };
  const openValue = openCrossValue({ balances, main, byDex: { xyz: dex(2000), flx: dex() } });
  expect(priceReserve(available, openValue)).toBe(reserve);
});
