import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { queryClient } from '@/core/cache/queryClient';
import type { LedgerUpdate } from '@/venue/history/ledger';
import { failing, openFakeAccount } from '@/venue/testing/fakeAccount';
import { stopClock } from '@/venue/testing/fakeTime';
import { assetHistoryQuery, forgetKeptRows } from './assetHistoryQuery';

const USER = '0xAbC';
const HOUR = 3_600_000;
const PAGE = 500;

let venue: ReturnType<typeof openFakeAccount>;
let ledger: LedgerUpdate[];
let now: number;

vi.mock('@/venue/connection/connection', () => ({
  get connection() {
    return venue.connection;
  },
}));
vi.mock('@/venue/userAccount', () => ({
  walkLedgerUpdates: (...asked: [string, number]) => venue.account.walkLedgerUpdates(...asked),
}));

stopClock();

beforeEach(() => {
  venue = openFakeAccount({
    userNonFundingLedgerUpdates: ({ startTime }: { startTime: number }) =>
      ledger.filter(({ time }) => time >= startTime).slice(0, PAGE),
  });
  now = venue.connection.time.now();
});
afterEach(() => queryClient.clear());

const deposit = (time: number, fields = {}): LedgerUpdate => ({
  time,
  hash: `0x${time}`,
  delta: { type: 'deposit', usdc: '5', ...fields },
});
const read = () =>
  queryClient.fetchQuery({ ...assetHistoryQuery(USER), staleTime: 0, retry: false });
const startsAsked = () =>
  venue.asked
    .filter(({ type }) => type === 'userNonFundingLedgerUpdates')
    .map(({ startTime }) => startTime);

test('only the last hour is read again, and nothing new is the same history', async () => {
  ledger = [deposit(now - 9 * HOUR), deposit(now - 5 * HOUR)];
  const first = await read();
  expect(await read()).toBe(first);
  expect(startsAsked()[1]).toBe(now - 6 * HOUR);

  // Listed late: it is older than what was the newest.
  ledger.splice(1, 0, deposit(now - 5.5 * HOUR));
  expect((await read()).rows.map(({ time }) => now - time)).toEqual([
    5 * HOUR,
    5.5 * HOUR,
    9 * HOUR,
  ]);
});

test('a list that was cut counts as partial until the next read has brought the rest', async () => {
  ledger = Array.from({ length: 21 * PAGE }, (_, index) => deposit(now - 22 * PAGE + index));
  const cut = await read();
  expect(cut).toMatchObject({ isPartial: true, isSpotPartial: true });
  const whole = await read();
  expect([whole.isPartial, whole.rows.length]).toEqual([false, 21 * PAGE]);
});

test('what could not be read is read anew when asked for, and a failure keeps the rest', async () => {
  ledger = [deposit(now - 9 * HOUR, { type: 'withdraw', fee: null }), deposit(now - HOUR)];
  expect(await read()).toMatchObject({ isPartial: true, isSpotPartial: false, refused: 1 });
  ledger[0] = deposit(now - 9 * HOUR);
  expect(await read()).toMatchObject({ isPartial: true });

  forgetKeptRows(USER);
  const { answers } = venue;
  const answer = answers.userNonFundingLedgerUpdates;
  answers.userNonFundingLedgerUpdates = failing(503);
  await expect(read()).rejects.toThrow('account info 503');
  expect(queryClient.getQueryData(assetHistoryQuery(USER).queryKey)?.rows).toHaveLength(1);
  answers.userNonFundingLedgerUpdates = answer;
  expect(await read()).toMatchObject({ isPartial: false, refused: 0 });
});
