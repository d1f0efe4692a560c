import type { Addr } from '@contract/notation';
import type { AccountMode, Fill, OrderUpdate, TwapHistory, TwapSliceFill } from '@contract/venue';
import type { Fixed } from './decimal';
import type { EffectFault, VenueEffect } from './effectFault';
import type { ListingOptions } from './listings';
import { createMarkets, type Market, type Markets } from './markets';
import { hashText, keyOf } from './random';
import type { Account } from './records';

export interface VenueOptions extends ListingOptions {
  network: 'testnet' | 'mainnet';
  /** The one that seeded accounts trade with. Fee in tenths of a basis point. */
  builder: { address: string; feeTenthsBps: number };
  /** The venue's clock at the start, in ms; prices run from here. */
  startedAt: number;
  /** Asked once for every effect of an action; null lets it show at once. */
  effectFault?: (effect: VenueEffect) => EffectFault | null;
}

/** The whole state of the venue. */
export interface World {
  options: VenueOptions;
  markets: Markets;
  accounts: Map<Addr, Account>;
  /** Whose agent an address is. */
  masters: Map<Addr, Addr>;
  /** Used nonces by signer. */
  nonces: Map<Addr, Set<number>>;
  ownerOfOid: Map<number, Addr>;

  now: number;
  fundedUntil: number;
  twapMinuteMs: number;

  nextOid: number;
  nextTid: number;
  nextTwapId: number;
  nextHash: number;

  /** The venue's own USDC: the other side of every trade, fee and payment. May be below 0. */
  venueMoney: Fixed;
  /** USDC that came in from outside, less what left. */
  moneyIn: Fixed;

  /** What happened since the streams were last served. */
  news: Map<Addr, News>;
}

export interface News {
  fills: Fill[];
  orders: OrderUpdate[];
  twaps: TwapHistory[];
  slices: TwapSliceFill[];
}

const FIRST_OID = 5_000_000_000;
const FIRST_TID = 700_000_000_000;
const HOUR_MS = 3_600_000;

export function createWorld(options: VenueOptions): World {
  const { startedAt } = options;
  return {
    options,
    markets: createMarkets(options),
    accounts: new Map(),
    masters: new Map(),
    nonces: new Map(),
    ownerOfOid: new Map(),
    now: startedAt,
    fundedUntil: Math.floor(startedAt / HOUR_MS) * HOUR_MS,
    twapMinuteMs: 60_000,
    nextOid: FIRST_OID,
    nextTid: FIRST_TID,
    nextTwapId: 1,
    nextHash: 1,
    venueMoney: 0n,
    moneyIn: 0n,
    news: new Map(),
  };
}

export function createAccount(address: Addr, now: number): Account {
  return {
    address,
    mode: 'default' satisfies AccountMode,
    lanes: new Map(),
    spot: new Map(),
    positions: new Map(),
    leverage: new Map(),
    working: new Map(),
    orders: new Map(),
    oidOfCloid: new Map(),
    twaps: new Map(),
    fills: [],
    funding: [],
    ledger: [],
    orderHistory: [],
    twapHistory: [],
    sliceFills: [],
    transactions: [],
    payments: [],
    openingLeverage: new Map(),
    worth: [],
    supply: { basis: 0n, value: 0n, accruedAt: now, interest: new Map() },
    moneyIn: 0n,
    lossesTakenOver: 0n,
    perpProfit: 0n,
    agents: new Map(),
    builderFees: new Map(),
    referrer: null,
    changes: 0,
    staleSpot: null,
    staleLeverage: new Map(),
  };
}

export function accountOf(world: World, address: string): Account | undefined {
  return world.accounts.get(address.toLowerCase());
}

export function marketOf(world: World, coin: string): Market {
  const market = world.markets.byCoin.get(coin);
  if (!market) throw new Error(`No market ${coin}`);
  return market;
}

/** Of a transaction: its fills and ledger rows share it. */
export function newHash(world: World): string {
  return hashText(keyOf(world.options.seed, 'transactions'), world.nextHash++);
}

export function newsOf(world: World, address: Addr): News {
  const account = world.accounts.get(address);
  if (account) account.changes++;
  let news = world.news.get(address);
  if (!news) world.news.set(address, (news = { fills: [], orders: [], twaps: [], slices: [] }));
  return news;
}

/** Adds to a list that forgets its oldest rows, some at a time. */
export function remember<Row>(rows: Row[], row: Row, most: number): void {
  rows.push(row);
  if (rows.length > most * 1.25) rows.splice(0, rows.length - most);
}
