import { expect, test } from 'vitest';
import { LEADER_EVENT_FIXTURES } from './leaderEvents';
import { isLeaderEligible, LEADER_FIXTURES, leaderByWallet } from './leaders';
import { LEADER_WALLETS } from './leaderWallets';
import {
  equityCurve,
  hashStr,
  publicTraderProfile,
  sparklineFromReturn,
  trader90dReturnPct,
  traderFollowing,
  traderMarkets,
  traderPerMarketReturns,
  traderPeriodReturnPct,
} from './traderFigures';

test('a line runs from where it began to what became of it', () => {
  expect([hashStr('abc'), hashStr('')]).toEqual([96354, 0]);
  const line = sparklineFromReturn('abc', 10, '24h');
  expect([line.length, line[0], line[11]]).toEqual([12, { x: 0, y: 100 }, { x: 11, y: 107.34 }]);
  const curve = equityCurve(10_000, 0.25);
  expect([curve[0], curve[29]]).toEqual([
    { x: 0, y: 8_000 },
    { x: 29, y: 10_000.07 },
  ]);
});

test('every leader has figures, and nobody else has any', () => {
  for (const { entry, handle } of LEADER_FIXTURES) {
    expect(entry.wallet).toMatch(/^0x[0-9a-f]{40}$/);
    expect(isLeaderEligible(entry.wallet)).toBe(true);
    const share = traderPeriodReturnPct(entry.wallet, '30d') / (Number(entry.metrics.twr) * 100);
    expect(share).toBeGreaterThanOrEqual(0.82);
    expect(share).toBeLessThan(1.18);
    expect(traderPerMarketReturns(entry.wallet)).toHaveLength(traderMarkets(handle).length);
    expect(traderFollowing(handle)).toBeGreaterThan(0);
    expect(publicTraderProfile(entry.wallet)?.positions.length).toBeGreaterThan(0);
  }
  for (const wallet of ['', '0xab', LEADER_WALLETS.north_ridge.toUpperCase()]) {
    expect(leaderByWallet(wallet)).toBeUndefined();
    expect(isLeaderEligible(wallet)).toBe(false);
    expect(traderPeriodReturnPct(wallet, 'all')).toBe(0);
    expect(trader90dReturnPct(wallet)).toBe(0);
    expect(traderPerMarketReturns(wallet)).toEqual([]);
    expect(publicTraderProfile(wallet)).toBeUndefined();
  }
  expect([traderMarkets('constructor'), traderFollowing('constructor')]).toEqual([[], 0]);
});

test('the moves show a fresh and a late one, gains and a loss, and one of a stranger', () => {
  const opened = LEADER_EVENT_FIXTURES.filter(({ kind }) => kind === 'open');
  expect(opened.filter(({ driftCostPct = 0 }) => driftCostPct < 2.5)).toHaveLength(4);
  expect(LEADER_EVENT_FIXTURES.filter(({ wallet }) => !leaderByWallet(wallet))).toHaveLength(1);
});
