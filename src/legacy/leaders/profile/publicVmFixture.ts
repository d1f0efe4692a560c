import { positionToPreview } from '@/positions/previews/positionPreview';
import { LEADER_EVENT_FIXTURES } from '../builtIn/leaderEvents';
import { leaderByWallet } from '../builtIn/leaders';
import {
  publicTraderProfile,
  trader90dReturnPct,
  traderFollowing,
  traderPerMarketReturns,
} from '../builtIn/traderFigures';
import type { TraderVM } from './traderVM';

/** A built-in leader's profile; nobody else has one. */
export function publicVmFixture(wallet: string): TraderVM | undefined {
  const leader = leaderByWallet(wallet);
  const figures = publicTraderProfile(wallet);
  if (!leader || !figures) return undefined;
  const { metrics, seeded, verifiedSince } = leader.entry;
  return {
    wallet,
    handle: leader.handle,
    verified: leader.verified,
    xHandle: leader.xHandle,
    copiers: leader.copiers,
    aucUsd: leader.aucUsd,
    followers: leader.followers,
    following: traderFollowing(leader.handle),
    equity: figures.equity,
    pnl30dUsd: Number(metrics.pnlUsd),
    pnl30dPct: Number(metrics.twr) * 100,
    drawdownPct: Math.abs(Number(metrics.maxDrawdown)) * 100,
    pnl90dPct: trader90dReturnPct(wallet),
    winRatePct: Number(metrics.winRate) * 100,
    tradeFreq: Number(metrics.tradeFrequency),
    perMarket: traderPerMarketReturns(wallet),
    seeded,
    verifiedSince,
    curve: figures.curve,
    positions: figures.positions.map((row) => positionToPreview(row, NO_FUNDING)),
    activity: LEADER_EVENT_FIXTURES.filter((event) => event.wallet === wallet),
    simulated: true,
    funded: true,
  };
}

const NO_FUNDING = new Map<string, number>();
