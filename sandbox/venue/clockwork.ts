/*
 * Brings the world up to world.now. Prices move first, then funding is paid for each full hour
 * that passed, and then each account has its orders, TWAPs, liquidation and losses worked through
 * in that order. Worth is sampled last, so that a sample includes what this step did.
 */
import { HOUR_MS, payFunding } from './accounts/funding';
import { rests } from './accounts/orders';
import { worthNow } from './accounts/worth';
import { forgetNonces } from './requests/exchange';
import { coverLosses, liquidate } from './trading/liquidation';
import { fillResting } from './trading/matching';
import { fireTriggers } from './trading/triggers';
import { runTwaps } from './trading/twap';
import { TICK_MS } from './world/markets';
import type { Account } from './world/records';
import { remember, type World } from './world/world';

const SAMPLE_MS = 10 * 60_000;
const SAMPLES_KEPT = 6_000;

/** Moves prices on to this moment, and lets everything happen that follows from them. */
export function advance(world: World): void {
  const { markets } = world;
  // The tick never goes back, even if the clock does.
  markets.tick = Math.max(markets.tick, Math.floor((world.now - markets.startedAt) / TICK_MS));

  // Catches up hour by hour: with fundedUntil at 3 h and now at 5.5 h, hours 4 and 5 are paid and
  // half an hour stays open.
  for (; world.fundedUntil + HOUR_MS <= world.now; world.fundedUntil += HOUR_MS) {
    const hour = world.fundedUntil + HOUR_MS;
    for (const account of world.accounts.values()) payFunding(world, account, hour);
    forgetNonces(world);
  }
  for (const account of world.accounts.values()) {
    if (account.working.size) fillOrders(world, account);
    if (account.twaps.size) runTwaps(world, account);
    if (account.positions.size) liquidate(world, account);
    coverLosses(world, account);
    // An account without samples counts from time 0, which makes its first one due at once.
    if (world.now - (account.worth.at(-1)?.time ?? 0) >= SAMPLE_MS) sampleWorth(world, account);
  }
}

export function sampleWorth(world: World, account: Account): void {
  remember(account.worth, worthNow(world, account), SAMPLES_KEPT);
}

function fillOrders(world: World, account: Account): void {
  // Runs over a copy, because fills change the map; an order that an earlier fill has removed is
  // skipped.
  for (const order of [...account.working.values()]) {
    if (rests(order) && account.working.has(order.oid)) fillResting(world, account, order);
  }
  fireTriggers(world, account);
}
