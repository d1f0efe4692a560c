import { expect, test } from 'vitest';
import { sentClearinghouse, sentPosition } from '../testing/accountAnswers';
import { parseClearinghouseState } from './clearinghouse';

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
