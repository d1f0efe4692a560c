import { expect, test } from 'vitest';
import { UNKNOWN_ACCOUNT_BALANCES, type AccountBalances } from '@/venue/account/balances/balances';
import { spotFunds } from './spotFunds';
import { deriveSpotTicket } from './spotTicket';

const balance = (token: number, totalText: string, holdText: string) => ({
  coin: 'X',
  token,
  total: 0, // what can be spent comes from the texts
  hold: 0,
  entryNtl: 0,
  totalText,
  holdText,
});
const BALANCES = [balance(0, '100.3', '0.1'), balance(150, '1.5', '2')];
const PAIR = { baseToken: 150, quoteToken: 0 };
const funds = (account: Partial<AccountBalances>, pair = PAIR, facts = {}) =>
  spotFunds(pair, {
    account: { ...UNKNOWN_ACCOUNT_BALANCES, ...account },
    inPerps: 500,
    balances: BALANCES,
    isBalanceError: false,
    isWhole: true,
    isLate: false,
    ...facts,
  });

test.each<[string, Partial<AccountBalances>, object]>([
  ['two balances', { model: 'standard' }, { quoteAvailable: '100.2', baseAvailable: '0' }],
  ['two, and more in the other', { model: 'standard' }, { hasMoreInPerps: true }],
  ['one balance', { model: 'unified', available: 1.5e-7 }, { quoteAvailable: '0.00000015' }],
  ['one, and nothing beside it', { model: 'unified' }, { hasMoreInPerps: false }],
  ['an overdrawn one', { model: 'unified', available: -3 }, { quoteAvailable: '0' }],
  ['one that is not read', { model: 'unified' }, { quoteAvailable: null, balancesKnown: true }],
  ['a portfolio', { model: 'portfolio' }, { balancesKnown: false, trouble: 'portfolio' }],
  ['a kind that cannot be read', { modeStale: true }, { balancesKnown: false, trouble: 'unread' }],
  ['a kind that is still being read', {}, { balancesKnown: false, trouble: null }],
])('with %s it is known what can be spent', (_, account, known) => {
  expect(funds(account)).toMatchObject(known);
});

test('coins can be sold from an account that is newer than the app, and the venue judges', () => {
  const held = [balance(150, '2', '0')];
  const known = funds({ model: 'new' }, PAIR, { balances: held });
  expect(known).toMatchObject({ trouble: null, baseAvailable: '2', quoteAvailable: null });
  const entry = { by: 'slider', percent: 100 } as const;
  const sale = { side: 'sell', type: 'Market', szDecimals: 2, referencePx: 30, entry } as const;
  const input = { ...sale, priceText: '', ...known };
  expect(deriveSpotTicket(input)).toMatchObject({ size: '2', block: null });
});

test('while nobody knows the dexes, two balances do, and one is said to be unread', () => {
  const silent = { isWhole: false, isLate: true };
  expect(funds({ model: 'standard' }, PAIR, silent)).toMatchObject({
    balancesKnown: true,
    quoteAvailable: '100.2',
    trouble: null,
  });
  const unread = { balancesKnown: false, quoteAvailable: null };
  const unified = { model: 'unified', available: 5 } as const;
  expect(funds(unified, PAIR, silent)).toMatchObject({ ...unread, trouble: 'unread' });
  const atStart = { isWhole: false };
  expect(funds(unified, PAIR, atStart)).toMatchObject({ ...unread, trouble: null });
});

test('a pair in another stable coin is paid from that coin, also with one balance', () => {
  const pair = { baseToken: 0, quoteToken: 7 };
  expect(funds({ model: 'unified', available: 9 }, pair).quoteAvailable).toBe('0');
});
