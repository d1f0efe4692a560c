import { HOUR_MS, payFunding } from '../accounts/funding';
import { writeLedger } from '../accounts/ledger';
import { bring, cashIn } from '../accounts/money';
import { sampleWorth } from '../clockwork';
import { DOCUMENT_CHAINS } from '../requests/signer';
import { fixed, fmtFixed, ONE, type Fixed } from '../world/decimal';
import { keyOf, mix, unit } from '../world/random';
import type { Account } from '../world/records';
import { newHash, type World } from '../world/world';
import { findLiquidation, liveEvening, loseAll } from './lastMonth';
import { act, builderOf, closeAll, order, travelTo, type Past } from './travel';

const DAYS = 90;
const DAY_MS = 24 * HOUR_MS;
const BALANCE = 10_000n * ONE;
const COINS = ['BTC', 'ETH', 'SOL', 'HYPE', 'DOGE'];
/** When nothing of the day's trades is open any more. */
const EVENING = 23;
const SPOT_DAY = 20;

/**
 * Lives through the last 90 days of an account in a moment, by the venue's own rules, so that its
 * fills, funding and balances belong together. It ends with 10,000 USDC and some open trades.
 */
export function seedTrader(world: World, account: Account): void {
  const { markets, options } = world;
  const present = { now: world.now, tick: markets.tick };
  // Whole days from the start, so that one seed has one past, whoever signs in at what moment.
  const end = markets.startedAt + Math.floor((present.now - markets.startedAt) / DAY_MS) * DAY_MS;
  const begin = end - DAYS * DAY_MS;
  const key = keyOf(options.seed, account.address);
  const past: Past = { world, account, key, liquidation: findLiquidation(markets, begin) };
  const builder = builderOf(world);
  account.builderFees.set(builder.b, builder.f);

  travelTo(world, begin);
  bring(world, account, '', BALANCE);
  writeLedger(world, account, newHash(world), { type: 'deposit', usdc: fmtFixed(BALANCE) });
  for (let hour = 1; hour <= DAYS * 24; hour++) {
    travelTo(world, begin + hour * HOUR_MS);
    payFunding(world, account, fullHour(world.now), markets.tick);
    liveHour(past, hour);
    sampleWorth(world, account);
  }
  closeAll(past);
  openPresent(past);

  for (let hour = fullHour(end) + HOUR_MS; hour <= world.fundedUntil; hour += HOUR_MS) {
    travelTo(world, hour);
    payFunding(world, account, hour);
  }
  world.now = present.now;
  markets.tick = present.tick;
  const setAside = [...account.positions.values()].reduce((sum, { margin }) => sum + margin, 0n);
  correctDeposit(past, BALANCE - cashIn(account, '') - setAside);
  world.news.delete(account.address);
}

/** A trade a day or so, open for some hours, and a little spot HYPE along the way. */
function liveHour(past: Past, hour: number): void {
  const day = Math.floor(hour / 24);
  if (day === past.liquidation?.day) return loseAll(past, hour % 24);
  const own = mix(past.key, day);
  const opensAt = Math.floor(unit(mix(own, 2)) * 10);
  const closesAt = opensAt + 2 + Math.floor(unit(mix(own, 3)) * 11);
  if (hour % 24 === opensAt) {
    const coin = COINS[Math.floor(unit(mix(own, 1)) * COINS.length)]!;
    const isBuy = unit(mix(own, 4)) < 0.55;
    order(past, coin, { isBuy, value: 400 + 2_600 * unit(mix(own, 5)) });
  }
  if (hour % 24 === closesAt) closeAll(past);
  if (hour % 24 !== EVENING) return;
  if (day === SPOT_DAY) {
    const signed = DOCUMENT_CHAINS[past.world.options.network];
    const nonce = past.world.now;
    act(past, { type: 'usdClassTransfer', ...signed, amount: '400', toPerp: false, nonce });
    order(past, '@107', { isBuy: true, value: 300 });
  }
  liveEvening(past, day);
}

/** The account was given what it takes to end with the promised balance. */
function correctDeposit({ world, account }: Past, missing: Fixed): void {
  bring(world, account, '', missing);
  for (const sample of account.worth) {
    sample.value += missing;
    sample.perpValue += missing;
  }
  const { row } = account.ledger[0]!;
  if (row.delta.type === 'deposit') {
    row.delta.usdc = fmtFixed(fixed(row.delta.usdc) + missing);
  }
}

function openPresent(past: Past): void {
  past.account.leverage.set('SOL', { value: 5, isolated: true });
  for (const [coin, isBuy, value] of [
    ['BTC', true, 3_000],
    ['ETH', false, 1_500],
    ['SOL', true, 800],
  ] as const) {
    order(past, coin, { isBuy, value });
  }
  for (const [coin, isBuy, value, distance] of [
    ['BTC', true, 1_000, 0.95],
    ['HYPE', true, 500, 0.9],
    ['DOGE', false, 300, 1.1],
  ] as const) {
    order(past, coin, { isBuy, value, distance });
  }
}

const fullHour = (time: number): number => Math.floor(time / HOUR_MS) * HOUR_MS;
