/*
 * Gathers one account into a single plain object for a tester: its mode, money, positions by dex,
 * orders and latest history. It reads through the same helpers as the venue's answers and changes
 * nothing itself. Amounts become text and maps become objects or lists, so that the result
 * survives JSON.
 */
import { liveAgents } from '../accounts/approvals';
import { suppliedValue } from '../accounts/earn';
import { orderView } from '../accounts/orders';
import { twapState } from '../trading/twap';
import { fmtFixed } from '../world/decimal';
import type { Account } from '../world/records';
import type { World } from '../world/world';
import { clearinghouse, spotBalances } from './accountAnswers';

/**
 * How many of the latest fills, ledger rows and transactions are shown, oldest first.
 */
const RECENT = 50;

/** What a tester wants to see of one account; null when the venue does not know it. */
export function accountState(world: World, account: Account | undefined) {
  if (!account) return null;
  // Many markets share a dex, so the names are reduced to one each; an account then shows every
  // dex, even without a position there.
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
