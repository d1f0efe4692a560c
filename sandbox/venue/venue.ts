import type { Fill, LedgerRow } from '@contract/venue';
import { liveAgents } from './accounts/approvals';
import { interestByDay } from './accounts/earn';
import { orderView, type OrderView } from './accounts/orders';
import { answerExplorer } from './answers/explorer';
import {
  figuresAt,
  marketFigures,
  marketPrices,
  type MarketFigures,
  type MarketPrices,
} from './answers/figures';
import { accountOrBlank, answerInfo } from './answers/info';
import { accountState } from './answers/state';
import { createStreams } from './answers/streams';
import type { Push } from './answers/topic';
import { advance, sampleWorth } from './clockwork';
import {
  changeAccount,
  changeMarket,
  checkPatch,
  deposit,
  receive,
  type AccountPatch,
  type MarketPatch,
} from './controls';
import { seedTrader } from './past/seededTrader';
import { exchangeRequest } from './requests/actionShapes';
import { exchange, signerOf, type Signer } from './requests/exchange';
import { MISFIT } from './requests/shape';
import { fmtFixed } from './world/decimal';
import { isSpot } from './world/markets';
import type { Account, Payment } from './world/records';
import { takerVolume } from './world/trades';
import {
  accountOf,
  createAccount,
  createWorld,
  type VenueOptions,
  type World,
} from './world/world';

export { PatchError, type AccountPatch, type MarketPatch } from './controls';
export type { EffectFault, VenueEffect } from './world/effectFault';
export type { MarketFigures } from './answers/figures';
export type { OrderView } from './accounts/orders';
export type { Push } from './answers/topic';
export type { Payment } from './world/records';
export type { VenueOptions } from './world/world';
export { requestWeight } from './answers/weights';

const UNREADABLE = 'Failed to deserialize the JSON body into the target type';
const PLAIN_BALANCE = '1000';

/** `body` is a record to be sent as JSON, or a plain text with a 422. */
export interface VenueAnswer {
  httpStatus: number;
  body: unknown;
}

export interface ExchangeReply extends VenueAnswer {
  /** Who signed, as recovered from the bytes; null when the body could not be read. */
  signer: string | null;
  /** The master account it was done for; null when nobody is known by this signer. */
  account: string | null;
}

export interface MarketListing {
  coin: string;
  /** `""` on the main dex, `"spot"` for spot pairs. */
  dex: string;
  assetId: number;
  szDecimals: number;
  /** The coin that a spot pair trades; null for a perpetual. */
  token: string | null;
  /** 0 for spot pairs. */
  maxLeverage: number;
  delisted: boolean;
}

/**
 * The venue as a plain engine, without a clock or a network of its own: every call says what time
 * it is, and the same seed and calls give the same world.
 *
 * Prices grow from `pricePath` over `markets` to `book`, `candles`, `trades` and `figures`. A request
 * is read by `actionShapes`, its signer found by `signer`, and `exchange` runs it: orders through
 * `placing`, `coverage`, `matching` and `fills`, money through `money` and `transfers`. `clockwork`
 * does what happens by itself. `info` and `streams` tell.
 */
export interface Venue {
  /** In ms; prices run from here. */
  readonly startedAt: number;

  /** The three endpoints. `body` is the parsed JSON, whatever it is. */
  info(body: unknown, now: number): VenueAnswer;
  exchange(body: unknown, now: number): ExchangeReply;
  explorer(body: unknown, now: number): VenueAnswer;
  /** Who signed a request, without running any rule or using up its nonce; null: unreadable. */
  signerOf(body: unknown): Signer | null;

  /** Pushes the snapshot before it returns. Null: no such subscription. */
  subscribe(subscription: unknown, push: Push, now: number): (() => void) | null;

  /** Every 500 ms: prices move, then fills, triggers, liquidations, funding and the streams. */
  tick(now: number): void;

  markets(): MarketListing[];
  figures(coin: string, now: number): MarketFigures | null;
  /** The prices alone, for who looks at them all the time. Null: no perpetual that trades. */
  prices(coin: string, now: number): MarketPrices | null;
  /** Of a moment that is past; null: no such market. */
  figuresAt(
    coin: string,
    time: number,
  ): Pick<MarketFigures, 'markPx' | 'oraclePx' | 'openInterest'> | null;
  /** What takers bought and sold over a span, in coins. */
  takerVolume(coin: string, begin: number, end: number): { buy: string; sell: string } | null;
  /** All that follows from it happens before this returns. False: no such market. */
  setMarket(coin: string, patch: MarketPatch, now: number): boolean;
  setTwapMinuteMs(ms: number): void;

  hasAccount(address: string): boolean;
  /**
   * `plain`: 1,000 USDC on the main lane. `trader`: 10,000 USDC, positions, orders and 90 days of
   * history. Does nothing to an account that exists.
   */
  openAccount(address: string, kind: 'plain' | 'trader', now: number): void;
  /** Opens an empty account when there is none. Throws a `PatchError` before it changes anything. */
  setAccount(address: string, patch: AccountPatch, now: number): void;
  /** Over the bridge, onto the main lane (unified: the spot wallet). Opens the account. */
  deposit(address: string, usdc: string, now: number): void;

  /** The builder pays a user, onto the main lane. Opens the account. */
  pay(address: string, usdc: string, now: number): void;

  /** Unexpired agents of a master account. */
  agents(address: string, now: number): { address: string; name: string; validUntil: number }[];
  /** The most approved for this builder in tenths of a basis point; null when never approved. */
  builderFee(address: string, builder: string): number | null;

  orderByOid(oid: number): OrderView | null;
  orderByCloid(address: string, cloid: string): OrderView | null;
  /**
   * Working orders and those that ended, as long as they are remembered; newest first. With a time,
   * only those with a change of status since then.
   */
  orders(address: string, since?: number): OrderView[];
  /** Fills with a `tid` above this one, oldest first; 0 for all that are kept. */
  fillsSince(address: string, tid: number): Fill[];
  /** What the account has sent elsewhere, oldest first. */
  payments(address: string): Payment[];
  /** Of the position that this fill opened; null when it opened none that is remembered. */
  openingLeverage(address: string, tid: number): number | null;
  /** All money that moved, oldest first. */
  ledger(address: string): LedgerRow[];
  /** What lending has earned, by the beginning of the day (UTC), newest first. */
  interestByDay(address: string, now: number): { day: number; interest: string }[];
  /** A count of what has happened to the account. */
  changesOf(address: string): number;
  /** All that is kept about one user, for the control port. */
  state(address: string, now: number): unknown;
}

export function createVenue(options: VenueOptions): Venue {
  const world = createWorld(options);
  const streams = createStreams(world);
  advance(world);

  const tokenNames = new Map<number | null, string>(
    world.markets.tokens.map(({ index, name }) => [index, name]),
  );

  /** The clock only goes forward, whatever a caller says. */
  const at = (now: number) => {
    world.now = Math.max(world.now, now);
  };
  const answered = (body: unknown): VenueAnswer =>
    body === undefined ? { httpStatus: 422, body: UNREADABLE } : { httpStatus: 200, body };

  function tick(now: number): void {
    at(now);
    advance(world);
    streams.publishTick();
    streams.publishNews();
  }

  return {
    startedAt: options.startedAt,
    info(body, now) {
      at(now);
      return answered(answerInfo(world, body));
    },
    exchange(body, now) {
      at(now);
      const { answer, signer = null, account = null } = exchange(world, body);
      streams.publishNews();
      return { ...answered(answer ?? undefined), signer, account };
    },
    explorer(body, now) {
      at(now);
      return answered(answerExplorer(world, body));
    },
    signerOf(body) {
      const request = exchangeRequest(body);
      return request === MISFIT ? null : signerOf(world, request);
    },

    subscribe(subscription, push, now) {
      at(now);
      return streams.subscribe(subscription, push);
    },
    tick,

    markets: () =>
      world.markets.list.map((market) => ({
        coin: market.coin,
        dex: isSpot(market) ? 'spot' : market.dex,
        assetId: market.assetId,
        szDecimals: market.szDecimals,
        token: tokenNames.get(market.baseToken) ?? null,
        maxLeverage: market.maxLeverage,
        delisted: market.delisted,
      })),
    figures(coin, now) {
      at(now);
      const market = world.markets.byCoin.get(coin);
      return market ? marketFigures(world.markets, market) : null;
    },
    prices(coin, now) {
      at(now);
      const market = world.markets.byCoin.get(coin);
      return market && !isSpot(market) && !market.delisted
        ? marketPrices(world.markets, market)
        : null;
    },
    figuresAt(coin, time) {
      const market = world.markets.byCoin.get(coin);
      return market ? figuresAt(world.markets, market, time) : null;
    },
    takerVolume(coin, begin, end) {
      const market = world.markets.byCoin.get(coin);
      return market ? takerVolume(world.markets, market, begin, end) : null;
    },
    setMarket(coin, patch, now) {
      at(now);
      const market = world.markets.byCoin.get(coin);
      if (!market) return false;
      // Or the price would jump in the last tick, and have moved on by the time this returns.
      advance(world);
      changeMarket(world, market, patch);
      tick(now);
      return true;
    },
    setTwapMinuteMs(ms) {
      world.twapMinuteMs = ms;
    },

    hasAccount: (address) => accountOf(world, address) !== undefined,
    openAccount(address, kind, now) {
      at(now);
      if (accountOf(world, address)) return;
      const account = openAccount(world, address);
      if (kind === 'trader') seedTrader(world, account);
      else deposit(world, account, PLAIN_BALANCE);
      sampleWorth(world, account);
      streams.publishNews();
    },
    setAccount(address, patch, now) {
      at(now);
      checkPatch(world, patch);
      changeAccount(world, openAccount(world, address), patch);
      streams.publishNews();
    },
    deposit(address, usdc, now) {
      at(now);
      deposit(world, openAccount(world, address), usdc);
      streams.publishNews();
    },

    pay(address, usdc, now) {
      at(now);
      receive(world, openAccount(world, address), options.builder.address.toLowerCase(), usdc);
      streams.publishNews();
    },

    agents: (address, now) => {
      at(now);
      return liveAgents(accountOrBlank(world, address), world.now).map(([agent, rest]) => ({
        address: agent,
        ...rest,
      }));
    },
    builderFee: (address, builder) =>
      accountOf(world, address)?.builderFees.get(builder.toLowerCase()) ?? null,

    orderByOid(oid) {
      const order = world.accounts.get(world.ownerOfOid.get(oid) ?? '')?.orders.get(oid);
      return order ? orderView(order) : null;
    },
    orderByCloid(address, cloid) {
      const account = accountOf(world, address);
      const order = account?.orders.get(account.oidOfCloid.get(cloid.toLowerCase()) ?? 0);
      return order ? orderView(order) : null;
    },
    orders: (address, since = 0) =>
      [...accountOrBlank(world, address).orders.values()]
        .filter(({ statusTimestamp }) => statusTimestamp >= since)
        .reverse()
        .map(orderView),
    fillsSince: (address, tid) =>
      accountOrBlank(world, address).fills.filter((fill) => fill.tid > tid),
    payments: (address) => accountOrBlank(world, address).payments,
    openingLeverage: (address, tid) => accountOf(world, address)?.openingLeverage.get(tid) ?? null,
    ledger: (address) => accountOrBlank(world, address).ledger.map(({ row }) => row),
    interestByDay(address, now) {
      at(now);
      return [...interestByDay(accountOrBlank(world, address), world.now)]
        .map(([day, interest]) => ({ day, interest: fmtFixed(interest) }))
        .reverse();
    },
    changesOf: (address) => accountOf(world, address)?.changes ?? 0,
    state(address, now) {
      at(now);
      return accountState(world, accountOf(world, address));
    },
  };
}

function openAccount(world: World, address: string): Account {
  const known = accountOf(world, address);
  if (known) return known;
  const account = createAccount(address.toLowerCase(), world.now);
  world.accounts.set(account.address, account);
  return account;
}
