import { beforeEach, expect, test, vi } from 'vitest';
import { runAuthBoundaryResetters } from '@/core/boundaryResetters';
import { clock } from '@/platform/clock';
import { useCopyStore } from './copies';
import { deriveCopyData, serverCopyData } from './copyData';
import { bpsToPct } from './copyTerms';
import { earningsOf } from './earnings';
import { SAMPLE_COPIES } from './sampleCopies';

const store = useCopyStore.getState();
const copies = () => useCopyStore.getState().relationships;

beforeEach(() => {
  vi.spyOn(clock, 'now').mockReturnValue(Date.UTC(2026, 0, 2));
  store.setRelationships(SAMPLE_COPIES);
});

test('a new copy begins now, one that goes on keeps what it has brought', () => {
  const [paused] = deriveCopyData(SAMPLE_COPIES).relationships;
  const settings = { allocationUsd: 75, leverageCap: 2 };
  store.startCopy(paused!.wallet, settings);
  expect(copies()[paused!.wallet]).toEqual({ ...paused, status: 'active', settings });
  store.startCopy('0xa', settings);
  expect(copies()['0xa']).toEqual({
    wallet: '0xa',
    status: 'active',
    settings,
    pnlSinceStartUsd: 0,
    startedAt: '2026-01-02T00:00:00.000Z',
    recentTrades: [],
  });
  store.pauseCopy('0xa');
  store.adjustCopy('0xa', { allocationUsd: 50 });
  expect(copies()['0xa']).toMatchObject({ status: 'paused', settings: { allocationUsd: 50 } });
  store.resumeCopy('0xa');
  expect(copies()['0xa']?.status).toBe('active');
  store.stopCopy('0xa');
  for (const change of [store.pauseCopy, store.resumeCopy, store.stopCopy]) change('0xa');
  store.adjustCopy('0xa', settings);
  expect(Object.keys(copies())).toHaveLength(2);
});

test('the next user finds no copy of the one before', () => {
  runAuthBoundaryResetters();
  expect(copies()).toEqual({});
});

test('the copies of this device add up, the latest first', () => {
  const { relationships, totalPnlUsd, totalAllocatedUsd } = deriveCopyData(SAMPLE_COPIES);
  expect(relationships.map(({ status }) => status)).toEqual(['paused', 'active']);
  expect([totalPnlUsd, totalAllocatedUsd]).toEqual([162.3, 3000]);
});

test("the backend's copies have no amounts, and none before its answer", () => {
  const row = { leaderAddress: '0xa', status: 'active', createdAt: '2026-01-01T00:00:00Z' };
  const pauses = [0.2, '0.2', 0, '', undefined];
  const { relationships } = serverCopyData(
    pauses.map((drawdownPausePct) => ({ ...row, drawdownPausePct })),
  );
  expect(relationships.map(({ settings }) => settings.stopLossPct)).toEqual([20, 20, ...NONE]);
  expect(serverCopyData(undefined)).toMatchObject({ relationships: [], engineLive: false });
});

const NONE = [undefined, undefined, undefined];

test.each([
  [undefined, 0, 0, 0],
  [{ total: '7.5', leaderEscrow: 4 }, 4, 0, 7.5],
  [{ affiliateEscrow: '1.5', referralRewards: '2', leaderEscrow: '' }, 0, 3.5, 3.5],
])('of %o are earned', (answer, leaderUsd, affiliateUsd, totalUsd) =>
  expect(earningsOf(answer)).toMatchObject({ currency: 'USDC', leaderUsd, affiliateUsd, totalUsd }),
);

test('a fee as a percentage loses one zero at its end', () => {
  expect([8, 0.8, 10].map(bpsToPct)).toEqual(['0.08%', '0.008%', '0.10%']);
});
