/*
 * Gathers one account's balances, positions, open orders and recent history into a plain object
 * for display. Bigint amounts are turned into text and maps into objects or lists, because JSON
 * cannot carry a bigint and would write a Map as an empty object.
 */
import { clearinghouse, spotBalances } from './accountAnswers';
import { liveAgents } from './approvals';
import { fmtFixed } from './decimal';
import { suppliedValue } from './earn';
import { orderView } from './orders';
import type { Account } from './records';
import { twapState } from './twap';
import type { World } from './world';

/**
 * Applies separately to fills, ledger rows and transactions; the newest ones at the end of each
 * list are shown.
 */
const RECENT = 50;

/** What a tester wants to see of one account; null when the venue does not know it. */
export function accountState(world: World, account: Account | undefined) {
  if (!account) return null;
  // Several markets share a dex, so the Set leaves one entry for each.
  const dexes = [...new Set(world.markets.list.map(({ dex }) => dex))];
  return {
    mode: account.mode,
    perp: Object.fromEntries(dexes.map((dex) => [dex, clearinghouse(world, account, dex)])),
    spot: spotBalances(world, account),
    supplied: fmtFixed(suppliedValue(account, world.now)),
    lossesTakenOver: fmtFixed(account.lossesTakenOver),
    leverage: Object.fromEntries(account.leverage),
    working: [...account.working.values()].map(orderView),
    twaps: [...account.twaps.values()].map((twap) => ({ id: twap.id, ...twapState(twap) })),
    agents: liveAgents(account, world.now).map(([address, agent]) => ({ address, ...agent })),
    builderFees: Object.fromEntries(account.builderFees),
    referrer: account.referrer,
    fills: account.fills.slice(-RECENT),
    ledger: account.ledger.slice(-RECENT).map(({ row }) => row),
    transactions: account.transactions.slice(-RECENT),
  };
}
