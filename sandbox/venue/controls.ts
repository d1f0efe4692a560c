/*
 * Lets a tester set accounts and markets by hand. checkPatch refuses a patch that names a missing
 * dex, coin or too much leverage, and changes nothing; changeAccount does not repeat all of that,
 * so it should run after the check. Amounts in a patch are targets, and the code books the
 * difference to what is there. Deposits and receipts, in contrast, add to the balance and write a
 * ledger row. Delisting a market cancels its orders and settles its positions across all accounts.
 */
import type { Addr } from '@contract/notation';
import type { AccountMode } from '@contract/venue';
import { dropAgents } from './accounts/approvals';
import { setSupply } from './accounts/earn';
import { writeLedger } from './accounts/ledger';
import { initialMargin, markOf } from './accounts/margin';
import {
  bring,
  cashIn,
  changeSpot,
  isUnified,
  marginPocket,
  setAside,
  SPOT,
} from './accounts/money';
import { cancelOrder } from './accounts/orders';
import { emptyLanes } from './accounts/transfers';
import { priceOf } from './accounts/worth';
import { execute } from './trading/fills';
import { dropIdleReduceOnly } from './trading/matching';
import { abs, fixed, fmtFixed, times } from './world/decimal';
import { USDC, type Token } from './world/listings';
import { isDex, jumpTo, type Market, type Markets } from './world/markets';
import type { Account, Position } from './world/records';
import { marketOf, newHash, newsOf, type World } from './world/world';

/** What a tester sets by hand. */
export interface AccountPatch {
  /** USDC by dex, `""` is the main lane. */
  perp?: Record<string, string>;
  /** By coin name: `USDC`, `HYPE`, … */
  spot?: Record<string, string>;
  mode?: AccountMode;
  /** `szi` is signed; `"0"` takes the position away. */
  position?: PositionPatch;
  dropAgents?: boolean;
  /** What is lent, and what has become of it. */
  earn?: { basis: string; value: string };
  /** Takes back what was approved for builders. */
  dropBuilderFees?: boolean;
}

interface PositionPatch {
  coin: string;
  szi: string;
  entryPx: string;
  leverage: number;
  isolated?: boolean;
}

export interface MarketPatch {
  /** Jumps the price; it goes on from there. */
  mid?: string;
  /** 1 is the usual book, 0.1 a thin one. */
  depth?: number;
  /** Ends its orders and settles its positions. */
  delisted?: boolean;
}

/** Asks for something that there is not. */
export class PatchError extends Error {
  override name = 'PatchError';
}

/**
 * Throws at the first thing that does not exist. tokenNamed is called for its error alone.
 */
export function checkPatch({ markets }: World, { perp, spot, position }: AccountPatch): void {
  for (const dex of Object.keys(perp ?? {})) {
    if (!isDex(markets, dex)) throw new PatchError(`There is no dex "${dex}".`);
  }
  for (const name of Object.keys(spot ?? {})) tokenNamed(markets, name);
  if (!position) return;
  const most = markets.byCoin.get(position.coin)?.maxLeverage;
  // Also refuses a coin that is listed but has no maximum leverage, since a position needs one.
  if (!most) throw new PatchError(`There is no perpetual "${position.coin}".`);
  if (position.leverage > most)
    throw new PatchError(`${position.coin} has leverage up to ${most}.`);
}

export function changeAccount(world: World, account: Account, patch: AccountPatch): void {
  for (const [dex, usdc] of Object.entries(patch.perp ?? {})) {
    // Brings in the difference to the target: with 320 there and 500 wanted it is 180, and with
    // 100 wanted it is -220.
    bring(world, account, dex, fixed(usdc) - cashIn(account, dex));
  }
  for (const [name, total] of Object.entries(patch.spot ?? {})) {
    setSpot(world, account, name, total);
  }
  if (patch.mode) account.mode = patch.mode;
  // Comes after the mode and the amounts are set, so it also covers a lane that this same patch
  // has just filled.
  if (isUnified(account)) emptyLanes(account);
  if (patch.position) {
    // Comes after the mode, as the pocket for the margin is asked of the account as it then
    // stands.
    setPosition(world, account, patch.position);
    // The new size may leave reduce-only orders of this coin with nothing to reduce.
    dropIdleReduceOnly(world, account, patch.position.coin);
  }
  if (patch.dropAgents) dropAgents(world, account);
  if (patch.earn) setSupply(world, account, fixed(patch.earn.basis), fixed(patch.earn.value));
  if (patch.dropBuilderFees) account.builderFees.clear();
  // Called for its effect: it enters the account in the news, so that publishNews reaches its
  // topics even without a fill.
  newsOf(world, account.address);
}

export function changeMarket(world: World, market: Market, patch: MarketPatch): void {
  if (patch.mid !== undefined) jumpTo(market, world.markets.tick, patch.mid);
  if (patch.depth !== undefined) market.depth = patch.depth;
  // Runs on the way from listed to delisted alone; repeating the patch settles nothing twice.
  if (patch.delisted && !market.delisted) delist(world, market);
  // Set after the settlement. A patch without the field keeps the state, and an explicit false
  // lists the market again.
  market.delisted = patch.delisted ?? market.delisted;
}

/** Over the bridge, onto the main lane. */
export function deposit(world: World, account: Account, usdc: string): void {
  // The pocket depends on the account, so the money may land elsewhere than in the main lane
  // itself.
  bring(world, account, marginPocket(account, ''), fixed(usdc));
  writeLedger(world, account, newHash(world), { type: 'deposit', usdc: fmtFixed(fixed(usdc)) });
}

/** From an account that is not kept here, such as the one that pays rewards. */
export function receive(world: World, account: Account, from: Addr, usdc: string): void {
  const amount = fixed(usdc);
  bring(world, account, marginPocket(account, ''), amount);
  writeLedger(world, account, newHash(world), {
    type: 'internalTransfer',
    usdc: fmtFixed(amount),
    user: from,
    destination: account.address,
    fee: '0',
  });
}

function setSpot(world: World, account: Account, name: string, total: string): void {
  const { index } = tokenNamed(world.markets, name);
  // USDC is cash and takes the same path as the lanes; the other tokens need a cost as well.
  if (index === USDC) return bring(world, account, SPOT, fixed(total) - cashIn(account, SPOT));
  const change = fixed(total) - (account.spot.get(index)?.total ?? 0n);
  // The change is valued at the present price and counted as money put in. Going from 10 to 15
  // coins at a price of 20 gives a cost of 100; a lower total makes both negative.
  const cost = times(change, priceOf(world, index));
  changeSpot(account, index, change, cost);
  account.moneyIn += cost;
}

function tokenNamed({ tokens }: Markets, name: string): Token {
  const token = tokens.find((each) => each.name === name);
  if (!token) throw new PatchError(`There is no spot coin "${name}".`);
  return token;
}

function setPosition(world: World, account: Account, patch: PositionPatch): void {
  const market = marketOf(world, patch.coin);
  const pocket = marginPocket(account, market.dex);
  const before = account.positions.get(market.coin);
  // Hands back the margin of the old position before that is removed, or the money would vanish
  // with it.
  if (before) setAside(account, pocket, before, -before.margin);
  account.positions.delete(market.coin);

  const isolated = patch.isolated ?? false;
  // Set before initialMargin is asked below, which gets the account and market but no leverage. It
  // holds even when the size is "0" and no position follows.
  account.leverage.set(market.coin, { value: patch.leverage, isolated });
  const size = fixed(patch.szi);
  if (size === 0n) return;
  // Signed like the size: -2 at 100 gives a cost of -200, and the margin is then worked out from
  // 200.
  const cost = times(size, fixed(patch.entryPx));
  const position: Position = { coin: market.coin, size, cost, margin: 0n, fundingPaid: 0n };
  // Isolated positions alone get margin of their own; a cross one stays at 0.
  if (isolated) setAside(account, pocket, position, initialMargin(account, market, abs(cost)));
  account.positions.set(market.coin, position);
}

function delist(world: World, market: Market): void {
  for (const account of world.accounts.values()) {
    // A copy, because cancelling takes orders out of the map being walked. Orders go before the
    // position is settled.
    for (const order of [...account.working.values()]) {
      if (order.coin === market.coin) cancelOrder(world, account, order, 'delistedCanceled');
    }
    const position = account.positions.get(market.coin);
    if (!position) continue;
    // Closes the whole position at the mark price by trading against it: a short of -3 buys 3, a
    // long of 3 sells 3. It takes an order number of its own, though no order was placed.
    execute(world, account, market, {
      oid: world.nextOid++,
      isBuy: position.size < 0n,
      px: markOf(world, market.coin),
      size: abs(position.size),
      isTaker: true,
      builderFee: 0,
      hash: newHash(world),
      reason: 'settlement',
    });
  }
}
