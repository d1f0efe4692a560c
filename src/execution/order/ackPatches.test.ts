import type { ServerPositionRow } from '@contract/backend';
import { beforeEach, expect, test, vi } from 'vitest';
import { readForSession } from '@/core/backend/serverAnswers';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import {
  mergeOrdersWithOverlay,
  mergePositionsWithOverlay,
  overlayReset,
} from '@/core/overlay/overlay';
import { clock } from '@/platform/clock';
import { orderParams } from '../testing/fakeOrder';
import { markPosting, patchOrdersAtAck, patchPositionsAtAck } from './ackPatches';

const position = (side: 'long' | 'short', size: string, entryPrice: string) =>
  ({ id: '1', symbol: 'BTC', side, status: 'open', size, entryPrice }) as ServerPositionRow;

/** What the user sees, in short. */
const shown = () =>
  (
    mergePositionsWithOverlay(queryClient.getQueryData<ServerPositionRow[]>(queryKeys.positions)) ??
    []
  ).map(({ side, size, entryPrice }) => `${side} ${size} at ${entryPrice}`);

let oid = 0;
const fill = (side: 'long' | 'short', totalSz: string, avgPx: string, reduceOnly = false) =>
  patchPositionsAtAck(orderParams({ side, reduceOnly }), { oid: ++oid, totalSz, avgPx });

beforeEach(() => {
  queryClient.clear();
  overlayReset();
});

test.each<[string, Parameters<typeof fill>, string[]]>([
  ['a buy adds', ['long', '2', '110'], ['long 4 at 105']],
  ['a sell takes off, and the entry price stays', ['short', '1', '110'], ['long 1 at 100']],
  ['an equal sell closes', ['short', '2.0', '110'], []],
  ['a larger sell turns it round', ['short', '3', '110'], ['short 1 at 110']],
  ['a reduce-only order never opens', ['short', '3', '110', true], []],
  ['a fill without a price tells nothing', ['short', '1', ''], ['long 2 at 100']],
])('long 2 at 100: %s', (_, order, after) => {
  queryClient.setQueryData(queryKeys.positions, [position('long', '2', '100')]);
  fill(...order);
  expect(shown()).toEqual(after);
});

test('a position opened and closed before the backend knows it is gone', () => {
  fill('long', '2', '100');
  fill('short', '0.5', '110');
  expect(shown()).toEqual(['long 1.5 at 100']);
  fill('short', '1.5', '110');
  expect(shown()).toEqual([]);
  fill('short', '1', '90', true);
  expect(shown()).toEqual([]);
});

test('several fills of a new position make one', () => {
  fill('long', '2', '100');
  fill('long', '2', '110');
  fill('long', '1', '105');
  expect(shown()).toEqual(['long 5 at 105']);
});

test.each<[string, string[], string[], string[]]>([
  ['what is left of a position', ['2'], ['1'], ['long 1 at 100']],
  ['the end of a position', ['1'], [], []],
  ['a new position', [], ['1'], ['long 1 at 100']],
  ['nothing yet of a new position', [], [], ['short 1 at 110']],
])('a late answer changes no list that was read since and has %s', async (_, was, is, after) => {
  const list = (sizes: string[]) =>
    queryClient.setQueryData(
      queryKeys.positions,
      sizes.map((size) => position('long', size, '100')),
    );
  list(was);
  const posted = markPosting('BTC');
  const now = vi.spyOn(clock, 'monotonic').mockReturnValue(posted.at + 1);
  await readForSession('positions', async () => list(is));
  now.mockRestore();
  patchPositionsAtAck(
    orderParams({ side: 'short' }),
    { oid: 1, totalSz: '1', avgPx: '110' },
    posted,
  );
  expect(shown()).toEqual(after);
});

test('a position of another market is left alone', () => {
  queryClient.setQueryData(queryKeys.positions, [
    { ...position('long', '2', '100'), symbol: 'ETH' },
  ]);
  fill('short', '1', '110');
  expect(shown()).toEqual(['short 1 at 110', 'long 2 at 100']);
});

test('a resting order is listed once', () => {
  queryClient.setQueryData(queryKeys.orders, [{ venueOrderId: '7' }]);
  patchOrdersAtAck(orderParams(), 7);
  patchOrdersAtAck(orderParams(), 8);
  expect(mergeOrdersWithOverlay(undefined, undefined)).toMatchObject([
    { id: 'optimistic-8', venueOrderId: '8', notional: '200', state: 'resting' },
  ]);
});
