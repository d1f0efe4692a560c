import type { ExchangeAction, OrderLeg } from '@contract/venue';
import { carryOut } from '../requests/exchange';
import { fmtFixed, fmtUnits, type Fixed } from '../world/decimal';
import { lotSize, midUnits, tickFrom, tickSize, type Market } from '../world/markets';
import type { Account } from '../world/records';
import { marketOf, type World } from '../world/world';

/** What it takes to live through the past of an account. */
export interface Past {
  world: World;
  account: Account;
  /** Of all that is random about it. */
  key: number;
  /** The day on which an isolated trade loses all, and the side that does. */
  liquidation: { day: number; isBuy: boolean } | null;
}

/** Prices and clock as they were then. */
export function travelTo(world: World, time: number): void {
  world.now = time;
  world.markets.tick = tickFrom(world.markets, time);
}

/** By the same rules as today; no fault of today falls on it. */
export function act({ world, account }: Past, action: ExchangeAction): void {
  carryOut(world, account, action);
}

export interface Wish {
  isBuy: boolean;
  /** In USDC, unless the size is given. */
  value?: number;
  size?: Fixed;
  reduceOnly?: boolean;
  /** Rests at this share of the mid; without it, trades at once. */
  distance?: number;
  /** Waits for this price, then closes at market. */
  stopPx?: Fixed;
}

export function order(past: Past, coin: string, wish: Wish): void {
  const { world } = past;
  const market = marketOf(world, coin);
  const mid = midUnits(market, world.markets.tick);
  const lot = Number(lotSize(market));
  const units = ((wish.value ?? 0) / (mid / 1e8)) * 1e8;
  const size = wish.size ?? BigInt(Math.round(units / lot) * lot);
  const triggerPx = wish.stopPx && onTick(market, Number(wish.stopPx));
  const leg: OrderLeg = {
    a: market.assetId,
    b: wish.isBuy,
    p: onTick(market, mid * (wish.distance ?? (wish.isBuy ? 1.05 : 0.95))),
    s: fmtFixed(size),
    r: wish.reduceOnly ?? false,
    t: triggerPx
      ? { trigger: { isMarket: true, triggerPx, tpsl: 'sl' } }
      : { limit: { tif: wish.distance ? 'Gtc' : 'Ioc' } },
  };
  act(past, { type: 'order', orders: [leg], grouping: 'na', builder: builderOf(world) });
}

export function closeAll(past: Past): void {
  for (const { coin, size } of [...past.account.positions.values()]) {
    const isBuy = size < 0n;
    order(past, coin, { isBuy, size: isBuy ? -size : size, reduceOnly: true });
  }
}

/** Whom seeded accounts trade with. */
export function builderOf({ options }: World) {
  return { b: options.builder.address.toLowerCase(), f: options.builder.feeTenthsBps };
}

function onTick(market: Market, units: number): string {
  const step = tickSize(market, units);
  return fmtUnits(Math.round(units / step) * step);
}
