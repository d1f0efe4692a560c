import { expect, test } from 'vitest';
import { EMPTY_UNIFIED_MARGIN } from '@/venue/account/balances/unifiedMargin';
import { lendableUsdc } from './lendableUsdc';

type Margin = Parameters<typeof lendableUsdc>[0];

function margin(model: Margin['balances']['model'], withdrawable: number, spot?: object): Margin {
  const balances = { ...EMPTY_UNIFIED_MARGIN.balances, model, available: 7 };
  const account = spot && { spotRows: [{ token: 0, hold: 0, ...spot }] };
  return { balances, main: { withdrawable }, account: account ?? null } as Margin;
}

test.each<[string, Margin, number | null]>([
  ['who keeps USDC for coins can lend it', margin('standard', 0, { total: 200 }), 200],
  ['but not what an order holds', margin('standard', 30, { total: 200, hold: 150 }), 80],
  ['two parts of a cent are none', margin('standard', 1.006, { total: 2.007 }), 3],
  ['one balance counts once', margin('unified', 5, { total: 7 }), 7],
  ['Perps count while Spot is not read', margin('standard', 64.355), 64.355],
  ['nothing is known', { ...margin('standard', 0), main: null }, null],
])('%s', (_, account, lendable) => {
  expect(lendableUsdc(account)).toBe(lendable);
});
