import { expect, test } from 'vitest';
import { accountSnapshotParts, type SpotRead } from '@/venue/account/accountSnapshot';
import type { DexAccount } from '@/venue/account/clearinghouse';
import { lentBeside } from './lentBeside';

/** When the main dex, a builder dex, the spot balance and the loan were read. */
const reads = (main: number, builder: number, spot: number, earn: number) => ({
  main,
  builder,
  spot,
  earn,
});

test.each([
  ['no action', null, reads(9, 9, 9, 9), 100],
  ['an action that runs', {}, reads(11, 11, 11, 11), null],
  ['all read after its end', { settledAt: 10 }, reads(10, 9, 11, 11), 100],
  ['a main dex from before its end', { settledAt: 10 }, reads(9, 11, 11, 11), null],
  ['a spot balance from before its end', { settledAt: 10 }, reads(11, 11, 9, 11), null],
  ['a loan from before its end', { settledAt: 10 }, reads(11, 11, 11, 9), null],
  ['USDC on its way back', { settledAt: 10, returnedAt: Infinity }, reads(11, 11, 11, 11), null],
  ['USDC that is back', { settledAt: 10, returnedAt: 20 }, reads(20, 9, 20, 11), 100],
])('with %s the total counts what is lent, or waits', (_what, progress, asked, lent) => {
  const lane = (at: number) => ({
    acct: { accountValue: 1000 } as DexAccount,
    positions: [],
    error: false,
    asked: at,
    at: at + 1,
  });
  const spot: SpotRead = { row: null, rows: [], error: false, asked: asked.spot, at: 99 };
  const snapshot = accountSnapshotParts('standard', [lane(asked.main), lane(asked.builder)], spot);
  if (typeof snapshot === 'string') throw new Error(snapshot);
  expect(lentBeside(snapshot, { supplied: 100, dataUpdatedAt: asked.earn }, progress)).toBe(lent);
});

test.each([
  ['before USDC was moved', 9, 10, null],
  ['while it is on its way', 11, Infinity, null],
  ['after that', 10, 10, 100],
])('of balances read %s the total is made, or waits', (_when, moneyAsked, movedAt, lent) => {
  const earn = { supplied: 100, dataUpdatedAt: 1 };
  expect(lentBeside({ moneyAsked }, earn, null, movedAt)).toBe(lent);
});
