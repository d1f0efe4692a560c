import { expect, test } from 'vitest';
import type { PortfolioWindows } from '../account/portfolio';
import { sentFill } from '../testing/accountAnswers';
import { fixtureSparkline, pickSeries, sparklinePoints } from './sparkline';
import { traderFills } from './traderView';

const flat = [[1, '0.0']] as [number, string][];
const moving = [...flat, [2, '-5.5']] as [number, string][];

test.each([
  ['the whole account', moving, moving, moving],
  ['the perpetuals where only they moved', flat, moving, moving],
  ['the account where nothing moved', flat, [[1, '0']] as [number, string][], flat],
  ['the perpetuals where there is nothing else', [], flat, flat],
])('a line shows %s', (_, whole, perps, shown) => {
  const curves = (pnlHistory: [number, string][]) => ({ accountValueHistory: [], pnlHistory });
  const portfolio: PortfolioWindows = [
    ['perpDay', curves(perps)],
    ['day', curves(whole)],
  ];
  expect(pickSeries(portfolio, 'day')).toBe(shown);
});

test('a line runs over its points, and a preview line stays the same for a wallet', () => {
  expect(sparklinePoints(moving)).toEqual([
    { x: 0, y: 0 },
    { x: 1, y: -5.5 },
  ]);
  expect(fixtureSparkline('0xab')).toEqual(fixtureSparkline('0xab'));
  expect(fixtureSparkline('0xab')).not.toEqual(fixtureSparkline('0xac'));
  expect(fixtureSparkline('0xab')).toHaveLength(24);
});

test.each([
  ['Open Long', 'open', 'long'],
  ['Close Short', 'close', 'short'],
  ['Liquidated Cross Long', 'close', 'long'],
])('"%s" reads %s, %s', (dir, kind, side) => {
  const [fill] = traderFills([sentFill({ dir, hash: '' })], '0xab');
  expect(fill).toMatchObject({ kind, side, id: 'BTC-1700000000000-0' });
});
