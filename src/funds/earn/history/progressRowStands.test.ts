import { expect, test } from 'vitest';
import type { EarnProgress } from '../action/earnProgress';
import { progressRowStands } from './progressRowStands';

const NOW = 1_790_000_000_000;
const done: EarnProgress = {
  id: 1,
  op: 'subscribe',
  amount: '10.00',
  step: null,
  status: 'done',
  startedAt: NOW - 30_000,
  settledAt: NOW - 20_000,
};
const flow = {
  time: NOW - 21_000,
  hash: '0x1',
  operation: 'supply' as const,
  amount: 10,
  interestAmount: 0,
};

test.each<[string, Partial<EarnProgress>, Partial<typeof flow>, boolean]>([
  ['is listed', {}, {}, false],
  ['is listed under an amount of less than half a cent beside it', {}, { amount: 10.004 }, false],
  ['is another one', {}, { amount: 10.005 }, true],
  ['was there before', {}, { time: NOW - 90_001 }, true],
  ['goes the other way', { op: 'redeem' }, {}, true],
  ['was for everything, and something is listed', { amount: 'all' }, { amount: 7 }, false],
  ['has failed', { status: 'failed' }, {}, true],
  ['still runs', { status: 'running' }, {}, true],
  ['is listed nowhere a minute later', { settledAt: NOW - 60_000 }, { amount: 5 }, false],
])('a request that %s: %j, %j', (_what, progress, listed, stands) => {
  expect(progressRowStands({ ...done, ...progress }, [{ ...flow, ...listed }], NOW)).toBe(stands);
});
