/*
 * Gives an account a past by moving the shared world clock back and replaying it hour by hour.
 * Each hour pays funding, trades by draws from a seeded key, and samples the account's worth. Back
 * in the present, seedTrader closes what is left, opens a fixed set of trades and corrects the
 * first deposit so that the balance comes out as promised. The clock and market tick in world are
 * changed during the run, so nothing else may use the world until it returns.
 */
import type { OrderLeg } from '@contract/venue';
import { HOUR_MS, payFunding } from './accounts/funding';
import { writeLedger } from './accounts/ledger';
import { bring, cashIn } from './accounts/money';
import { transferBetweenClasses } from './accounts/transfers';
import { sampleWorth } from './clockwork';
import { placeOrders } from './trading/placing';
import { fixed, fmtFixed, fmtUnits, ONE, type Fixed } from './world/decimal';
import { lotSize, midUnits, tickFrom, tickSize, type Market } from './world/markets';
import { keyOf, mix, unit } from './world/random';
import type { Account } from './world/records';
import { marketOf, newHash, type World } from './world/world';

const DAYS = 90;
const SAMPLE_HOURS = 1;
const BALANCE = 10_000n * ONE;
const COINS = ['BTC', 'ETH', 'SOL', 'HYPE', 'DOGE'];

/**
 * Lives through the last 90 days of an account in a moment, by the venue's own rules, so that its
 * fills, funding and balances belong together. It ends with 10,000 USDC and some open trades.
 */
export function seedTrader(world: World, account: Account): void {
  // Kept because travelTo overwrites both.
  const present = { now: world.now, tick: world.markets.tick };
  // Rounded down to a full hour and then 2,160 hours back, so that the loop ends on the last full
  // hour before now.
  const firstHour = Math.floor(present.now / HOUR_MS) * HOUR_MS - DAYS * 24 * HOUR_MS;
  const key = keyOf(world.options.seed, account.address);
  const builder = builderOf(world);
  // Set before the first order, as every order placed here names this builder.
  account.builderFees.set(builder.b, builder.f);

  const travelTo = (time: number) => {
    world.now = time;
    world.markets.tick = tickFrom(world.markets, time);
  };

  travelTo(firstHour);
  const deposit = newHash(world);
  bring(world, account, '', BALANCE);
  writeLedger(world, account, deposit, { type: 'deposit', usdc: fmtFixed(BALANCE) });

  for (let hour = 1; firstHour + hour * HOUR_MS <= present.now; hour++) {
    travelTo(firstHour + hour * HOUR_MS);
    // Funding comes before trading, so a position pays for the hour it has just been held and a
    // new one first pays an hour later.
    payFunding(world, account, world.now);
    tradeAtHour(world, account, key, hour);
    if (hour % SAMPLE_HOURS === 0) sampleWorth(world, account);
  }

  travelTo(present.now);
  // The saved tick replaces the one that travelTo worked out, so the markets stand exactly as
  // before.
  world.markets.tick = present.tick;
  // A trade opened in the very last hour has no later hour to close it, so it is closed here.
  closeAll(world, account);
  openPresent(world, account);
  const setAside = [...account.positions.values()].reduce((sum, { margin }) => sum + margin, 0n);
  // Margin held in positions counts towards the balance: with 9,700 in cash and 160 in margins,
  // 140 is missing. After good trades the number can be negative.
  correctDeposit(world, account, BALANCE - cashIn(account, '') - setAside);
  world.news.delete(account.address);
}

/** A trade a day or so, open for some hours, and a little spot HYPE along the way. */
function tradeAtHour(world: World, account: Account, key: number, hour: number): void {
  const day = Math.floor(hour / 24);
  // Depends on the key and the day alone, so each hour of a day repeats the same draws and no plan
  // has to be stored.
  const own = mix(key, day);
  const market = marketOf(world, COINS[Math.floor(unit(mix(own, 1)) * COINS.length)]!);
  const opensAt = day * 24 + Math.floor(unit(mix(own, 2)) * 10);
  // Opening falls in hours 0 to 9 and closing 2 to 12 hours later, at hour 21 at the latest, so
  // trades of two days do not overlap. On day 3 with both draws at 0.5, it opens at 72 + 5 = 77
  // and closes at 77 + 2 + 5 = 84.
  const closesAt = opensAt + 2 + Math.floor(unit(mix(own, 3)) * 11);
  if (hour === opensAt) {
    const isBuy = unit(mix(own, 4)) < 0.55;
    order(world, account, market, { isBuy, value: 400 + 2_600 * unit(mix(own, 5)) });
  }
  if (hour === closesAt) closeAll(world, account);
  // Hour 503 is the last of day 20, after that day's trade has closed. The 400 moved to spot come
  // first, to cover the purchase of 300.
  if (hour === 20 * 24 + 23) {
    const action = { type: 'usdClassTransfer', amount: '400', toPerp: false } as const;
    const signed = { hyperliquidChain: 'Testnet', signatureChainId: '0x66eee' } as const;
    transferBetweenClasses(
      world,
      account,
      { ...action, ...signed, nonce: world.now },
      newHash(world),
    );
    order(world, account, marketOf(world, '@107'), { isBuy: true, value: 300 });
  }
}

function closeAll(world: World, account: Account): void {
  // Looped over a copy, because the orders change the positions. A short has a negative size and
  // is bought back.
  for (const { coin, size } of [...account.positions.values()]) {
    const isBuy = size < 0n;
    const exact = isBuy ? -size : size;
    order(world, account, marketOf(world, coin), { isBuy, size: exact, reduceOnly: true });
  }
}

/** The account was given what it takes to end with the promised balance. */
function correctDeposit(world: World, account: Account, missing: Fixed): void {
  bring(world, account, '', missing);
  // Past samples move by the same amount, as if the money had been there from the start.
  for (const sample of account.worth) {
    sample.value += missing;
    sample.perpValue += missing;
  }
  // Relies on the first ledger row being the deposit from seedTrader, so the account must arrive
  // with an empty ledger.
  const { row } = account.ledger[0]!;
  if (row.delta.type === 'deposit') {
    row.delta.usdc = fmtFixed(fixed(row.delta.usdc) + missing);
  }
}

function openPresent(world: World, account: Account): void {
  // Set before the orders below, so that the SOL trade opens with it.
  account.leverage.set('SOL', { value: 5, isolated: true });
  for (const [coin, isBuy, value] of [
    ['BTC', true, 3_000],
    ['ETH', false, 1_500],
    ['SOL', true, 800],
  ] as const) {
    order(world, account, marketOf(world, coin), { isBuy, value });
  }
  // Buys below the mid and a sale above it, so these rest instead of trading at once.
  for (const [coin, isBuy, value, distance] of [
    ['BTC', true, 1_000, 0.95],
    ['HYPE', true, 500, 0.9],
    ['DOGE', false, 300, 1.1],
  ] as const) {
    order(world, account, marketOf(world, coin), { isBuy, value, distance });
  }
}

interface Wish {
  isBuy: boolean;
  /** In USDC, unless the size is given. */
  value?: number;
  size?: Fixed;
  reduceOnly?: boolean;
  /** Rests at this share of the mid; without it, trades at once. */
  distance?: number;
}

function order(world: World, account: Account, market: Market, wish: Wish): void {
  const mid = midUnits(market, world.markets.tick);
  const lot = Number(lotSize(market));
  // The size in units of 1e-8: 3,000 USDC at a mid of 100,000 is 0.03, or 3,000,000 units. The
  // next line rounds it to whole lots.
  const units = ((wish.value ?? 0) / (mid / 1e8)) * 1e8;
  const size = wish.size ?? BigInt(Math.round(units / lot) * lot);
  // Without a distance the limit lies 5% past the mid, 105 for a buy at 100, which leaves room for
  // an immediate order to fill.
  const wanted = mid * (wish.distance ?? (wish.isBuy ? 1.05 : 0.95));
  const step = tickSize(market, wanted);
  const leg: OrderLeg = {
    a: market.assetId,
    b: wish.isBuy,
    p: fmtUnits(Math.round(wanted / step) * step),
    s: fmtFixed(size),
    r: wish.reduceOnly ?? false,
    t: { limit: { tif: wish.distance ? 'Gtc' : 'Ioc' } },
  };
  placeOrders(
    world,
    account,
    { type: 'order', orders: [leg], grouping: 'na', builder: builderOf(world) },
    newHash(world),
  );
}

/**
 * Lower case here gives the approval and the orders the same spelling of the address.
 */
function builderOf({ options }: World) {
  return { b: options.builder.address.toLowerCase(), f: options.builder.feeTenthsBps };
}
