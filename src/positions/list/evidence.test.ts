import { expect, test } from 'vitest';
import { ordersState, positionsEvidence } from './evidence';

const answered = { isAnswered: true, isFailing: false };
const failing = { isAnswered: true, isFailing: true };
const silent = { isAnswered: false, isFailing: false };
const down = { isAnswered: false, isFailing: true };

test.each([
  ['all is well', answered, 'ready', false, 'answered counted'],
  ['the venue is awaited', answered, 'loading', false, ''],
  ['the backend is down and the venue speaks for it', down, 'ready', false, 'answered counted'],
  ['both are down', failing, 'ready', true, 'refreshing'],
  ['one dex of the venue is down', answered, 'error', true, 'refreshing'],
  ['nothing has answered yet', silent, 'ready', false, ''],
] as const)('positions when %s', (_, backend, venueState, isVenueFailing, expected) => {
  const evidence = positionsEvidence({
    isLive: true,
    backend,
    venueState,
    isVenueFailing,
    hasRows: false,
  });
  const { isAnswered, isCounted, isRefreshing } = evidence;
  expect(
    [isAnswered && 'answered', isCounted && 'counted', isRefreshing && 'refreshing']
      .filter(Boolean)
      .join(' '),
  ).toBe(expected);
});

test.each([
  ['answered', answered, { answered: true, stale: false }],
  ['stale', answered, { answered: true, stale: true }],
  ['stale', failing, { answered: true, stale: false }],
  ['loading', answered, { answered: false, stale: false }],
  ['partial', answered, { answered: false, stale: true }],
  ['loading', silent, { answered: true, stale: false }],
  ['unavailable', down, { answered: true, stale: false }],
] as const)('orders are %s with %o and %o', (state, backend, venue) => {
  expect(ordersState(true, backend, venue)).toBe(state);
});
