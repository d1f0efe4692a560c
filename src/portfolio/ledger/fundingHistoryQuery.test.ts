import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { queryClient } from '@/core/cache/queryClient';
import { openFakeAccount } from '@/venue/testing/fakeAccount';
import { pass, stopClock } from '@/venue/testing/fakeTime';
import { fundingHistoryQuery, type FundingSpan } from './fundingHistoryQuery';

const USER = '0xAbC';
const HOUR = 3_600_000;
const PAGE = 500;
const POSITIONS = 10;

let venue: ReturnType<typeof openFakeAccount>;
let now: number;
/** After so many pages the user leaves. */
let staysFor: number;

vi.mock('@/venue/connection/connection', () => ({
  get connection() {
    return venue.connection;
  },
}));
vi.mock('@/venue/userAccount', () => ({
  walkUserFunding: (...asked: [string, number]) => venue.account.walkUserFunding(...asked),
}));

stopClock();

const paid = (time: number, coin: string) => ({
  time,
  hash: '0x0',
  delta: { type: 'funding', coin, usdc: '-1', szi: '1', fundingRate: '0.0001' },
});

beforeEach(() => {
  staysFor = Infinity;
  venue = openFakeAccount({
    userFunding({ startTime }: { startTime: number }) {
      if (asked().length > staysFor) void queryClient.cancelQueries();
      return month.filter(({ time }) => time >= startTime).slice(0, PAGE);
    },
  });
  now = venue.connection.time.now();
  const month = Array.from({ length: 720 * POSITIONS }, (_, index) =>
    paid(now - (719.5 - Math.floor(index / POSITIONS)) * HOUR, `COIN${index % POSITIONS}`),
  );
});
afterEach(() => queryClient.clear());

const asked = () => venue.asked.filter(({ type }) => type === 'userFunding');
/** It takes minutes of the venue's allowance. */
async function read(span: FundingSpan, forMs = 240_000) {
  const query = { ...fundingHistoryQuery(USER, span), staleTime: 0, retry: false };
  const reading = queryClient.fetchQuery(query).catch(() => null);
  await pass(forMs);
  return reading;
}

test('the last week of a large account is read before its month, and is there with it', async () => {
  const week = await read('week');
  expect(week).toMatchObject({ complete: true, rows: { length: 168 * POSITIONS } });
  expect(asked()).toHaveLength(4);

  queryClient.clear();
  void read('month');
  await pass(1000);
  const early = queryClient.getQueryData(fundingHistoryQuery(USER, 'week').queryKey);
  expect(early?.rows).toEqual(week?.rows);
  const rows = (await read('month'))?.rows ?? [];
  expect(new Set(rows.map(({ time, coin }) => `${time} ${coin}`)).size).toBe(720 * POSITIONS);
  expect(rows).toHaveLength(720 * POSITIONS);
  const before = asked().length;
  expect((await read('week'))?.rows).toEqual(week?.rows);
  expect(asked()).toHaveLength(before + 1); // what may be new
});

test.each([
  ['week', 2],
  ['month', 9],
] as const)('what was read of a %s stays when the page closes', async (span, pages) => {
  await read('month');
  const needed = asked().length;
  queryClient.clear();

  staysFor = needed + pages;
  expect(await read(span)).toBeNull();
  staysFor = Infinity;
  expect((await read('month'))?.rows).toHaveLength(720 * POSITIONS);
  // Again come the page that was on its way, and what may be new since the week was read.
  expect(asked().length - 2 * needed).toBeLessThanOrEqual(2);
});
