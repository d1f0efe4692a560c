import type { LeaderboardEntry } from '@contract/backend';
import { expect, test } from 'vitest';
import { leaderRows, rankedRows } from './discoverRows';
import { metricFor, onlyFollowed, rankRows } from './rankRows';

const sent = (address: string, figures: object) =>
  ({ address, rank: 1, handle: null, ...figures }) as unknown as LeaderboardEntry;

const rows = rankedRows([
  sent('a', { roi: '0.5', pnl: 10, vlm: '' }),
  sent('b', { roi: null, pnl: '900.5', vlm: '2000000' }),
  sent('c', { roi: 0.5, vlm: 7 }),
  sent('d', { roi: -0.1, pnl: -3 }),
]);

test.each([
  ['roi', 'acdb', ['+50.00%', '+50.00%', '−10.00%', '—']],
  ['pnl', 'badc', ['+$900.50', '+$10.00', '−$3.00', '—']],
  ['vlm', 'bcad', ['$2M', '$7.00', '—', '—']],
] as const)('by %s the best comes first, and who is not known last', (sort, order, texts) => {
  const ranked = rankRows(rows, sort);
  expect(ranked.map(({ wallet }) => wallet).join('')).toBe(order);
  expect(ranked.map((row) => metricFor(row, sort).text)).toEqual(texts);
});

test('only whom the user follows', () =>
  expect(onlyFollowed(rows, { a: true, b: false }).map(({ wallet }) => wallet)).toEqual(['a']));

test('a preview build ranks the built-in leaders', () => {
  const leaders = leaderRows('7d');
  expect(leaders).toHaveLength(7);
  expect(leaders.every(({ markets }) => markets.length > 0)).toBe(true);
});
