import { LEADER_WALLETS } from './leaderWallets';

/** What a leader's trades of a window brought. Texts hold decimal numbers. */
export interface LeaderMetrics {
  windowDays: number;
  /** Empty: of all markets. */
  market: string;
  /** The return over the window, as a fraction. */
  twr: string;
  pnlUsd: string;
  /** A fraction. */
  maxDrawdown: string;
  /** A fraction. */
  winRate: string;
  /** In USD. */
  volume: string;
  /** Trades a day. */
  tradeFrequency: string;
  closedTrades: number;
  eligible: boolean;
  fillsCount: number;
  windowUntil: string;
}

/** Somebody whom users may follow and copy. */
export interface Leader {
  entry: {
    wallet: string;
    rank: number;
    /** A part of the track record is older than what was verified. */
    seeded?: boolean;
    verifiedSince?: string;
    metrics: LeaderMetrics;
  };
  handle: string;
  verified: boolean;
  xHandle?: string;
  copiers: number;
  /** What their copiers have set aside for them. */
  aucUsd: number;
  followers: number;
  /** Their latest move. */
  event: {
    verb: 'Longed' | 'Shorted' | 'Closed';
    market: string;
    leverage: number;
    riskPctOfEquity: number;
  };
}

const metrics = (known: Partial<LeaderMetrics>): LeaderMetrics => ({
  windowDays: 30,
  market: '',
  twr: '0',
  pnlUsd: '0',
  maxDrawdown: '0',
  winRate: '0',
  volume: '0',
  tradeFrequency: '0',
  closedTrades: 0,
  eligible: true,
  fillsCount: 0,
  windowUntil: '2026-06-11T00:00:00Z',
  ...known,
});

/**
 * The traders of a preview build. A live build knows no others either whose moves it would show in
 * its feed.
 */
export const LEADER_FIXTURES: readonly Leader[] = [
  {
    entry: {
      wallet: LEADER_WALLETS.north_ridge,
      rank: 1,
      verifiedSince: '2025-01-15T00:00:00Z',
      metrics: metrics({
        twr: '0.284',
        pnlUsd: '48210.5',
        maxDrawdown: '0.092',
        winRate: '0.64',
        volume: '1840000',
        tradeFrequency: '3.4',
        closedTrades: 102,
        fillsCount: 418,
      }),
    },
    handle: 'north_ridge',
    verified: true,
    xHandle: 'vorlo_north_ridge',
    copiers: 214,
    aucUsd: 386_000,
    followers: 5_120,
    event: { verb: 'Longed', market: 'BTC', leverage: 5, riskPctOfEquity: 4.2 },
  },
  {
    entry: {
      wallet: LEADER_WALLETS.quiet_tide,
      rank: 2,
      seeded: true,
      verifiedSince: '2024-11-02T00:00:00Z',
      metrics: metrics({
        twr: '0.196',
        pnlUsd: '21940',
        maxDrawdown: '0.128',
        winRate: '0.58',
        volume: '920000',
        tradeFrequency: '1.8',
        closedTrades: 54,
        fillsCount: 203,
      }),
    },
    handle: 'quiet_tide',
    verified: true,
    xHandle: 'vorlo_quiet_tide',
    copiers: 131,
    aucUsd: 142_500,
    followers: 2_864,
    event: { verb: 'Shorted', market: 'SOL', leverage: 8, riskPctOfEquity: 6 },
  },
  {
    entry: {
      wallet: LEADER_WALLETS.slow_ferry,
      rank: 3,
      verifiedSince: '2025-03-08T00:00:00Z',
      metrics: metrics({
        twr: '-0.047',
        pnlUsd: '-3120.75',
        maxDrawdown: '0.185',
        winRate: '0.46',
        volume: '410000',
        tradeFrequency: '5.1',
        closedTrades: 153,
        fillsCount: 611,
      }),
    },
    handle: 'slow_ferry',
    verified: true,
    copiers: 38,
    aucUsd: 27_400,
    followers: 940,
    event: { verb: 'Longed', market: 'AVAX', leverage: 3, riskPctOfEquity: 2.5 },
  },
  {
    entry: {
      wallet: LEADER_WALLETS.long_road_to_harbour,
      rank: 4,
      verifiedSince: '2025-05-21T00:00:00Z',
      metrics: metrics({
        twr: '0.152',
        winRate: '0.61',
        volume: '655000',
        closedTrades: 47,
        fillsCount: 190,
      }),
    },
    handle: 'long_road_to_harbour',
    verified: true,
    xHandle: 'vorlo_harbour',
    copiers: 76,
    aucUsd: 88_200,
    followers: 1_705,
    event: { verb: 'Closed', market: 'ETH', leverage: 4, riskPctOfEquity: 3 },
  },
  {
    entry: {
      wallet: LEADER_WALLETS.copperleaf,
      rank: 5,
      verifiedSince: '2025-07-30T00:00:00Z',
      metrics: metrics({
        twr: '0.118',
        winRate: '0.55',
        volume: '300000',
        closedTrades: 29,
        fillsCount: 96,
      }),
    },
    handle: 'copperleaf',
    verified: true,
    xHandle: 'vorlo_copperleaf',
    copiers: 44,
    aucUsd: 31_900,
    followers: 812,
    event: { verb: 'Longed', market: 'ARB', leverage: 6, riskPctOfEquity: 1.8 },
  },
  {
    entry: {
      wallet: LEADER_WALLETS.evenkeel,
      rank: 6,
      seeded: true,
      verifiedSince: '2025-09-12T00:00:00Z',
      metrics: metrics({
        twr: '0.073',
        winRate: '0.52',
        volume: '148000',
        closedTrades: 33,
        fillsCount: 120,
      }),
    },
    handle: 'evenkeel',
    verified: true,
    copiers: 19,
    aucUsd: 9_650,
    followers: 366,
    event: { verb: 'Longed', market: 'DOGE', leverage: 10, riskPctOfEquity: 5.5 },
  },
  {
    entry: {
      wallet: LEADER_WALLETS.dry_season,
      rank: 7,
      metrics: metrics({
        twr: '-0.021',
        winRate: '0.49',
        volume: '96000',
        closedTrades: 18,
        fillsCount: 71,
      }),
    },
    handle: 'dry_season',
    verified: true,
    copiers: 6,
    aucUsd: 2_300,
    followers: 128,
    event: { verb: 'Closed', market: 'LINK', leverage: 2, riskPctOfEquity: 2 },
  },
];

/** The wallet in lower case, as the backend writes it. */
export const leaderByWallet = (wallet: string): Leader | undefined =>
  LEADER_FIXTURES.find(({ entry }) => entry.wallet === wallet);

export function isLeaderEligible(wallet: string): boolean {
  const leader = leaderByWallet(wallet);
  return !!leader?.verified && leader.entry.metrics.eligible;
}
