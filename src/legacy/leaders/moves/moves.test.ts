import { expect, test } from 'vitest';
import { LEADER_EVENT_FIXTURES } from '../builtIn/leaderEvents';
import { LEADER_WALLETS } from '../builtIn/leaderWallets';
import { asOfTime } from './asOfTime';
import { buildFeedItems, ctaFor } from './feed';
import { leaderEventOf } from './feedEvent';
import { driftScale, openStaleness, priceMove } from './lateness';

test('the feed begins with whom the user follows, and leaves strangers out', () => {
  const ids = (followed?: Record<string, boolean>) =>
    buildFeedItems(LEADER_EVENT_FIXTURES, followed).map(({ id }) => id);
  expect(ids().slice(0, 3)).toEqual(['move-1', 'move-8', 'move-2']);
  expect(ids()).not.toContain('move-11');
  const followed = { [LEADER_WALLETS.quiet_tide]: true, [LEADER_WALLETS.north_ridge]: false };
  expect(ids(followed).slice(0, 3)).toEqual(['move-2', 'move-7', 'move-1']);
});

test('figures of the feed come as numbers or as texts, and those that are missing stay away', () => {
  const sent = {
    id: 'a',
    wallet: '0xa',
    kind: 'open',
    market: 'BTC',
    side: 'long',
    leverage: '5',
    riskPctOfEquity: '',
    ts: '2026-06-10T17:55:00Z',
    driftCostPct: 0,
    entryPrice: '61240.5',
    pnlPct: null,
  } as never;
  expect(leaderEventOf(sent)).toEqual({
    id: 'a',
    wallet: '0xa',
    kind: 'open',
    market: 'BTC',
    side: 'long',
    leverage: 5,
    riskPctOfEquity: 0,
    ts: '2026-06-10T17:55:00Z',
    driftCostPct: 0,
    entryPrice: 61240.5,
  });
});

test('how late a copy would be', () => {
  const staleness = [undefined, 2.49, 2.5].map((driftCostPct) => openStaleness({ driftCostPct }));
  expect(staleness).toEqual(['fresh', 'fresh', 'drifted']);
  expect([4, 12, -1].map(driftScale)).toEqual([0.5, 1, 0]);
  expect([ctaFor({ kind: 'open' }), ctaFor({ kind: 'close' })]).toEqual(['open_market', 'none']);
});

test.each([
  ['2026-06-10T17:55:00Z', '17:55:00'],
  ['17:55', '17:55'],
  ['', '—'],
])('of "%s" the time of day reads %s', (iso, text) => expect(asOfTime(iso)).toBe(text));

test.each([
  [{ side: 'short', leverage: 8, entryPrice: 152, pnlPct: -4 }, 0.5, true, 152.76],
  [{ side: 'long', leverage: 5, entryPrice: 100, pnlPct: 10 }, 2, false, 102],
  [{ side: 'long', leverage: 0, entryPrice: 100, pnlPct: 3 }, 3, false, undefined],
  [{ side: 'long', leverage: 5, entryPrice: 100 }, undefined, false, undefined],
] as const)('since %o the price has moved by %s %%', (move, pct, isBetter, nowPrice) =>
  expect(priceMove({ ...LEADER_EVENT_FIXTURES[0]!, pnlPct: undefined, ...move })).toEqual({
    pct,
    isBetter,
    nowPrice,
  }),
);
