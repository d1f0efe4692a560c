import { expect, test, vi } from 'vitest';
import { basisRetryAfter, createTodayJudge, type TodayCase } from './createTodayJudge';
import { readBasis } from './readBasis';
import { todayBasis } from './todayBasis';

const todayCase = (asked: number, lanes: readonly string[] = []) =>
  ({
    wallet: '0xa',
    probe: { sampleMs: 1000, dayStartMs: 2000, newestMs: 3000, perpCurve: null },
    history: { asked },
    snapshot: { lanes, positions: [] },
    holdings: [],
  }) as unknown as TodayCase;

const settle = () => vi.advanceTimersByTimeAsync(0);

function open() {
  vi.useFakeTimers({ now: 1_000_000 });
  const reads = {
    fetchUserFillsSince: vi.fn(async () => ({ fills: [], complete: true })),
    fetchUserFunding: vi.fn(async () => []),
    walkLedgerUpdates: vi.fn(async () => ({ rows: [], complete: true, dateHeader: null })),
    peekSpotPair: () => undefined,
    loadSpotUniverse: async () => {},
  };
  const onJudged = vi.fn();
  const judge = createTodayJudge({
    now: Date.now,
    read: (each) => readBasis(reads, each),
    onJudged,
  });
  const count = () => reads.fetchUserFillsSince.mock.calls.length;
  const stateNow = () => [...judge.entries.getState().values()][0]?.state.status;
  return { judge, reads, onJudged, count, stateNow };
}

test('however many screens ask, and how often: the time before midnight costs three reads', async () => {
  const { judge, reads, onJudged, count } = open();
  for (const asked of [1, 1, 1]) judge.consider(todayCase(asked));
  await settle();
  for (const asked of [1, 2, 3]) judge.consider(todayCase(asked));
  await settle();
  expect([count(), reads.fetchUserFunding.mock.calls.length]).toEqual([1, 1]);
  expect(reads.walkLedgerUpdates).toHaveBeenCalledTimes(1);
  expect(onJudged).toHaveBeenCalledTimes(1);

  judge.consider(todayCase(4, ['xyz'])); // a dex that nobody had looked at
  await settle();
  expect(count()).toBe(2);
});

test('a read that fails is tried again after a new history and a pause', async () => {
  const { judge, reads, count, stateNow } = open();
  reads.fetchUserFunding.mockRejectedValue(new Error('busy'));
  judge.consider(todayCase(1));
  await settle();
  expect(stateNow()).toBe('failed');
  vi.advanceTimersByTime(basisRetryAfter(1));
  judge.consider(todayCase(1));
  expect(count()).toBe(1);
  judge.consider(todayCase(2));
  await settle();
  expect(count()).toBe(2);
  vi.advanceTimersByTime(basisRetryAfter(2) - 1);
  judge.consider(todayCase(3));
  expect(count()).toBe(2);
});

test('what the next history may settle is not kept waiting the first time', async () => {
  vi.useFakeTimers({ now: 1_000_000 });
  const again = { exact: false, why: 'no-reference', again: true } as const;
  const read = vi.fn(async () => ({ ...NOTHING, perps: again }));
  const judge = createTodayJudge({ now: Date.now, read, onJudged: () => {} });
  for (const asked of [1, 2, 3]) {
    judge.consider(todayCase(asked));
    await settle();
  }
  expect(read).toHaveBeenCalledTimes(2);
});

test('a judgement that arrives after a sign-out is nobody’s', async () => {
  const { judge, onJudged, stateNow } = open();
  judge.consider(todayCase(1));
  judge.forget();
  await settle();
  expect(stateNow()).toBeUndefined();
  expect(onJudged).not.toHaveBeenCalled();
});

const NOTHING = todayBasis({ sampleMs: 1, dayStartMs: 1 } as Parameters<typeof todayBasis>[0]);
