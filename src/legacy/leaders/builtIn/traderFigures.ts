import type { ServerPositionRow } from '@contract/backend';
import { SAMPLE_POSITION } from '@/core/preview/fixtureRows';
import { leaderByWallet } from './leaders';

/* Figures of preview builds, made of a leader's metrics: by chance, and always the same ones. */

export const TRADER_PERIODS = ['24h', '7d', '30d', 'all'] as const;
export type TraderPeriod = (typeof TRADER_PERIODS)[number];

export interface FigurePoint {
  x: number;
  y: number;
}

export interface TraderProfileFigures {
  /** In USD. */
  equity: number;
  curve: FigurePoint[];
  positions: readonly ServerPositionRow[];
}

const PERIODS: Record<TraderPeriod, { returnScale: number; points: number }> = {
  '24h': { returnScale: 0.06, points: 12 },
  '7d': { returnScale: 0.32, points: 16 },
  '30d': { returnScale: 1, points: 24 },
  all: { returnScale: 2.4, points: 30 },
};

const MARKETS: Record<string, readonly string[]> = {
  north_ridge: ['BTC', 'ETH', 'SOL'],
  quiet_tide: ['SOL', 'BTC'],
  slow_ferry: ['AVAX', 'LINK', 'ETH'],
  long_road_to_harbour: ['ETH', 'OP', 'BTC'],
  copperleaf: ['ARB', 'OP'],
  evenkeel: ['DOGE', 'BTC'],
  dry_season: ['LINK', 'AVAX'],
};

const FOLLOWING: Record<string, number> = {
  north_ridge: 12,
  quiet_tide: 48,
  slow_ferry: 103,
  long_road_to_harbour: 27,
  copperleaf: 9,
  evenkeel: 64,
  dry_season: 31,
};

const NORTH_RIDGE_POSITIONS: readonly ServerPositionRow[] = [
  {
    ...SAMPLE_POSITION,
    id: 'north-ridge-btc',
    symbol: 'BTC',
    side: 'long',
    size: '0.4',
    entryPrice: '96300',
    markPrice: '96570',
    liquidationPrice: '78000',
    notional: '38628',
    collateral: '7725.6',
    leverage: '5',
    unrealizedPnl: '108',
  },
  {
    ...SAMPLE_POSITION,
    id: 'north-ridge-eth',
    symbol: 'ETH',
    side: 'long',
    size: '6',
    entryPrice: '3410',
    markPrice: '3471.4',
    liquidationPrice: '2590',
    notional: '20828.4',
    collateral: '5207.1',
    leverage: '4',
    unrealizedPnl: '368.4',
  },
];

const OTHERS_POSITIONS: readonly ServerPositionRow[] = [
  {
    ...SAMPLE_POSITION,
    id: 'leader-sol',
    symbol: 'SOL',
    side: 'short',
    size: '40',
    entryPrice: '152',
    markPrice: '152.7',
    liquidationPrice: '169.4',
    notional: '6108',
    collateral: '763.5',
    leverage: '8',
    unrealizedPnl: '-28',
  },
];

export const traderMarkets = (handle: string): readonly string[] =>
  Object.hasOwn(MARKETS, handle) ? MARKETS[handle]! : [];

export const traderFollowing = (handle: string): number =>
  Object.hasOwn(FOLLOWING, handle) ? FOLLOWING[handle]! : 0;

/** In percent. Of nobody known: 0, as all that follows. */
export const traderPeriodReturnPct = (wallet: string, period: TraderPeriod): number =>
  monthPct(wallet) * PERIODS[period].returnScale * (0.82 + (hashStr(wallet + period) % 36) / 100);

export const trader90dReturnPct = (wallet: string): number =>
  monthPct(wallet) * (1.6 + (hashStr(`${wallet}90d`) % 80) / 100);

export function traderPerMarketReturns(wallet: string): { market: string; returnPct: number }[] {
  return traderMarkets(leaderByWallet(wallet)?.handle ?? '').map((market) => {
    const sign = hashStr(market + wallet) % 5 === 0 ? -1 : 1;
    const share = 0.4 + (hashStr(wallet + market) % 160) / 100;
    return { market, returnPct: monthPct(wallet) * share * sign };
  });
}

/** From 100 to what became of it, with a wobble that the seed repeats. */
export function sparklineFromReturn(
  seed: string,
  returnPct: number,
  period: TraderPeriod,
): FigurePoint[] {
  const end = 100 * (1 + returnPct / 100);
  const amplitude = Math.max(Math.abs(end - 100), 2);
  const phase = hashStr(seed + period) % 7;
  return line(
    PERIODS[period].points,
    100,
    end,
    (x) => Math.sin(1.6 * x + phase) * amplitude * 0.28,
  );
}

export function publicTraderProfile(wallet: string): TraderProfileFigures | undefined {
  const leader = leaderByWallet(wallet);
  if (!leader) return undefined;
  const { twr, volume } = leader.entry.metrics;
  const equity = Math.max(5_000, Math.round(Number(volume) * 0.04));
  return {
    equity,
    curve: equityCurve(equity, Number(twr) || 0.05),
    positions: leader.handle === 'north_ridge' ? NORTH_RIDGE_POSITIONS : OTHERS_POSITIONS,
  };
}

/** @param gain what brought the equity to where it is, as a fraction */
export const equityCurve = (equity: number, gain: number): FigurePoint[] =>
  line(30, equity / (1 + gain), equity, (x) => Math.sin(1.3 * x) * equity * 0.008);

const line = (
  points: number,
  start: number,
  end: number,
  wobble: (x: number) => number,
): FigurePoint[] =>
  Array.from({ length: points }, (_, x) => ({
    x,
    y: Math.round((start + ((end - start) * x) / (points - 1) + wobble(x)) * 100) / 100,
  }));

const monthPct = (wallet: string): number =>
  Number(leaderByWallet(wallet)?.entry.metrics.twr ?? 0) * 100;

export function hashStr(text: string): number {
  let hash = 0;
  for (let i = 0; i < text.length; i++) hash = (hash * 31 + text.charCodeAt(i)) | 0;
  return Math.abs(hash);
}
