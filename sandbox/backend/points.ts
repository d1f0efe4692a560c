/*
 * Answers the points calls from what is set on the user, or else from sample entries dated back
 * from today. Both calls go through entriesOf, so the total is the sum of the listed history
 * unless a total was set by itself.
 */
import type { paths, PointsEntry } from '@contract/backend';
import type { Ms } from '@contract/notation';
import type { Calls } from '../server/calls';
import { fixed, fmtFixed } from '../venue/world/decimal';
import { isoOf } from './iso';
import type { BackendUser } from './users';

const DAY_MS = 86_400_000;

/** Days ago, and what for. */
const OF_A_TRADER = [
  [1, 'fill', '120.5'],
  [3, 'invite', '250'],
  [8, 'fill', '84.25'],
  [15, 'copy', '12'],
  [40, 'manual', '-20', 'Corrected by hand'],
  [60, 'cohort', '500', 'Early traders'],
] as const;

export function addPointsCalls(calls: Calls<paths>) {
  calls.on('get', '/v1/points/me', null, (call) => {
    const user = call.user();
    // The sample entries add up to 946.75, with the -20 taken off.
    const sum = entriesOf(user, call.now).reduce((total, { amount }) => total + fixed(amount), 0n);
    return { total: user.points.total ?? fmtFixed(sum) };
  });

  calls.on('get', '/v1/points/history', null, (call) => ({
    entries: entriesOf(call.user(), call.now),
  }));
}

function entriesOf({ points, email }: BackendUser, now: Ms): PointsEntry[] {
  // A list that was set wins even when it is empty.
  if (points.entries) return points.entries;
  if (!email?.startsWith('trader')) return [];
  // Cut to midnight UTC, so the dates hold still through the day.
  const today = Math.floor(now / DAY_MS) * DAY_MS;
  return OF_A_TRADER.map(([daysAgo, sourceKind, amount, reason]) => ({
    id: `points-${daysAgo}`,
    sourceKind,
    ...(reason && { reason }),
    amount,
    createdAt: isoOf(today - daysAgo * DAY_MS),
  }));
}
