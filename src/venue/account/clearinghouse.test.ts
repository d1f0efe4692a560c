import { expect, test } from 'vitest';
import { sentClearinghouse, sentPosition } from '../testing/accountAnswers';
import { marginForOrders, parseClearinghouseState } from './clearinghouse';

const isolated = { type: 'isolated', value: 5 } as const;
const accountOf = (answer: unknown) => parseClearinghouseState(answer, 'xyz').account;

test('an account is read with the sums of its open positions', () => {
  const answer = sentClearinghouse([
    sentPosition(),
    sentPosition({ coin: 'SOL', leverage: isolated, marginUsed: '160', unrealizedPnl: '-10' }),
    sentPosition({ coin: 'ETH', szi: '0.0', marginUsed: '?' }),
  ]);
  expect(accountOf(answer)).toEqual({
    dex: 'xyz',
    accountValue: 1000,
    withdrawable: 700,
    maintenanceMargin: 25,
    positions: 2,
    crossAccountValue: 800,
    crossMarginUsed: 50,
    crossNtlPos: 500,
    totalRawUsd: 900,
    isolatedMargin: 160,
    unrealizedPnl: 4990,
  });
});

const odd = { coin: 'SOL', leverage: undefined } as never;

test.each([
  ['the positions tell where the summary does not', [sentPosition()], 2500, 0],
  [
    'a position without a mode may belong to either',
    [sentPosition(), sentPosition(odd)],
    undefined,
    undefined,
  ],
  [
    'cross margin that is missing leaves the isolated sum',
    [sentPosition({ marginUsed: '' })],
    undefined,
    0,
  ],
])('%s', (_, positions, crossMarginUsed, isolatedMargin) => {
  const answer = sentClearinghouse(positions, { crossMarginSummary: undefined });
  const account = accountOf(answer);
  expect(account).toMatchObject({ crossAccountValue: undefined });
  expect([account.crossMarginUsed, account.isolatedMargin]).toEqual([
    crossMarginUsed,
    isolatedMargin,
  ]);
});

test.each([
  ['no answer at all', null],
  ['a figure that is a number', sentClearinghouse([], { withdrawable: 700 as never })],
  ['a size that is a number', sentClearinghouse([sentPosition({ szi: 1 as never })])],
  ['a position without a coin', sentClearinghouse([sentPosition({ coin: '' })])],
])('%s voids the answer', (_, answer) => {
  expect(() => accountOf(answer)).toThrow('clearinghouseState(xyz): unrecognized answer');
  expect(() => parseClearinghouseState(answer, '')).toThrow('clearinghouseState(main): ');
});

test.each([
  ['half of it at 20x', { withdrawable: 0, crossMarginUsed: 500, crossNtlPos: 10_000 }, 490],
  ['some of it at 20x', { withdrawable: 590, crossMarginUsed: 200, crossNtlPos: 4000 }, 790],
  ['half of it at 5x', { withdrawable: 490, crossMarginUsed: 500, crossNtlPos: 2500 }, 490],
  ['too much of it', { withdrawable: 0, crossMarginUsed: 1000, crossNtlPos: 20_000 }, 0],
])('orders may use all that no position needs: %s', (_, figures, usdc) => {
  const account = { ...accountOf(sentClearinghouse([])), crossAccountValue: 990, ...figures };
  expect(marginForOrders(account)).toBe(usdc);
});
