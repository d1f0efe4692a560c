import type { ServerPositionRow } from '@contract/backend';
import { PREVIEW } from '@/settings/auth';
import type { FixtureSet } from './devFixtures';

/* What preview builds show in place of live reads. */

/** What a sample position holds where it says nothing else. */
export const SAMPLE_POSITION = {
  status: 'open',
  isPaper: true,
  size: '1',
  entryPrice: '100',
  markPrice: '100',
  liquidationPrice: '50',
  notional: '100',
  collateral: '50',
  leverage: '2',
  unrealizedPnl: '0',
  realizedPnl: '0',
};

const BTC_FIGURES = {
  symbol: 'BTC',
  side: 'long',
  size: '0.5',
  entryPrice: '60000',
  markPrice: '68000',
  liquidationPrice: '40800',
  notional: '34000',
  collateral: '11333.33',
  leverage: '3',
  unrealizedPnl: '4000',
} as const;

const LONG_BTC: ServerPositionRow = {
  ...SAMPLE_POSITION,
  ...BTC_FIGURES,
  id: 'fx-long-btc',
  takeProfit: '74000',
  stopLoss: '57000',
  inspiredFrom: 'quiet_tide',
};

const HEALTHY_ETH: ServerPositionRow = {
  ...SAMPLE_POSITION,
  id: 'fx-healthy-eth',
  symbol: 'ETH',
  side: 'short',
  entryPrice: '3600',
  markPrice: '3500',
  liquidationPrice: '5250',
  notional: '3500',
  collateral: '1750',
  unrealizedPnl: '100',
};

const SHORT_ETH: ServerPositionRow = {
  ...SAMPLE_POSITION,
  id: 'fx-short-eth',
  symbol: 'ETH',
  side: 'short',
  size: '2',
  entryPrice: '3300',
  markPrice: '3500',
  liquidationPrice: '3940',
  notional: '7000',
  collateral: '1400',
  leverage: '5',
  unrealizedPnl: '-400',
};

const NEAR_LIQUIDATION_SOL: ServerPositionRow = {
  ...SAMPLE_POSITION,
  id: 'fx-nearliq-sol',
  symbol: 'SOL',
  side: 'long',
  size: '120',
  entryPrice: '172',
  markPrice: '152',
  liquidationPrice: '148.20',
  notional: '18240',
  collateral: '1720',
  leverage: '12',
  unrealizedPnl: '-2400',
  copiedFrom: 'north_ridge',
};

const REARM_BTC: ServerPositionRow = {
  ...SAMPLE_POSITION,
  ...BTC_FIGURES,
  id: 'fx-rearm-btc',
  stopsNeedConfirmation: true,
  previousStopLoss: '57000',
  previousTakeProfit: '74000',
};

const POSITIONS: Record<Exclude<FixtureSet, 'off'>, ServerPositionRow[]> = {
  healthy: [LONG_BTC, HEALTHY_ETH],
  caution: [LONG_BTC, SHORT_ETH],
  staged: [LONG_BTC, SHORT_ETH, NEAR_LIQUIDATION_SOL, REARM_BTC],
};

/** Null outside preview builds, and where the developer has switched them off. */
export const fixturePositions = (set: FixtureSet): ServerPositionRow[] | null =>
  PREVIEW && set !== 'off' ? POSITIONS[set] : null;
