import { expect, test } from 'vitest';
import { longShare } from './longShare';
import { marketTradersFixture } from './marketTradersFixture';

test('made-up traders are the same each time, and have entered near the price', () => {
  const { traders } = marketTradersFixture('BTC', 64_000);
  expect(marketTradersFixture('BTC', 64_000).traders).toEqual(traders);
  expect(traders).toHaveLength(14);
  expect(new Set(traders.map(({ wallet }) => wallet)).size).toBe(14);
  expect(traders.filter(({ claimed }) => claimed)).toHaveLength(5);
  for (const { entryPrice, size, notional, eligible } of traders) {
    expect(Math.abs(Number(entryPrice) / 64_000 - 1)).toBeLessThanOrEqual(0.01);
    expect(Number(size) * Number(entryPrice)).toBeCloseTo(Number(notional), -1);
    expect(eligible).toBe(Number(notional) >= 5000);
  }
  expect(marketTradersFixture('BTC', 0)).toEqual(marketTradersFixture('BTC', 100));
});

test.each([
  ['3', '1', 75],
  ['0', '0', 50],
  ['', 'unknown', 50],
])('of %s long and %s short, %i%% are long', (long, short, percent) => {
  expect(longShare(long, short)).toBe(percent);
});
