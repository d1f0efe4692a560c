import { expect, test } from 'vitest';
import { sentBalance } from '../../testing/accountAnswers';
import { parseSpotBalances, parseSpotUsdc, parseSpotUsdcBalance } from './spotBalances';

const answerOf = (...balances: unknown[]) => ({ balances });
const hype = sentBalance({ coin: 'HYPE', token: 150, total: '12.6600', entryNtl: '-3' });

test('balances keep the venue’s own texts beside the numbers', () => {
  expect(parseSpotBalances(answerOf({ coin: 'points' }, hype))).toEqual([
    {
      coin: 'HYPE',
      token: 150,
      total: 12.66,
      hold: 20,
      entryNtl: -3,
      totalText: '12.6600',
      holdText: '20',
    },
  ]);
});

test('the USDC is the token with index 0', () => {
  const answer = answerOf(hype, sentBalance());
  expect(parseSpotUsdcBalance(answer)).toEqual({ total: 120.5, hold: 20 });
  expect(parseSpotUsdc(answer)).toBe(120.5);
  expect(parseSpotUsdcBalance(answerOf(hype))).toEqual({ total: 0, hold: 0 });
});

test.each([
  ['USDC without an index', { coin: 'USDC' }, 'all'],
  ['an index that is a text', { ...hype, token: '0' }, 'rows'],
  ['a balance below zero', { ...hype, total: '-1' }, 'rows'],
  ['an index that is no whole number', { ...hype, token: 1.5 }, 'rows'],
  ['a USDC hold that is a number', sentBalance({ hold: 0 as never }), 'balances'],
])('%s voids the answer', (_, row, readers) => {
  const answer = answerOf(row, sentBalance());
  expect(() => parseSpotBalances(answer)).toThrow('spotClearinghouseState: unrecognized answer');
  const usdcBalance = () => parseSpotUsdcBalance(answer);
  if (readers === 'rows') expect(usdcBalance()).toEqual({ total: 120.5, hold: 20 });
  else expect(usdcBalance).toThrow();
  if (readers === 'all') expect(() => parseSpotUsdc(answer)).toThrow();
  else expect(parseSpotUsdc(answer)).toBe(120.5);
});
