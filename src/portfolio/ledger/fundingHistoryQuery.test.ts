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
async function read(span: FundingSpan) {
  const query = { ...fundingHistoryQuery(USER, span), staleTime: 0, retry: false };
  const reading = queryClient.fetchQuery(query).catch(() => null);
  await pass(240_000);
  return reading;
}

test('a week of a large account is read without its month, and is there with the month', async () => {
  const week = await read('week');
  expect(week).toMatchObject({ complete: true, rows: { length: 192 * POSITIONS } });
  expect(asked()).toHaveLength(4);

  queryClient.clear();
  expect((await read('month'))?.rows).toHaveLength(720 * POSITIONS);
  const before = asked().length;
  expect((await read('week'))?.rows).toEqual(week?.rows);
  expect(asked()).toHaveLength(before + 1); // what may be new
});

test('what was read stays when the page closes', async () => {
  staysFor = 9;
  expect(await read('month')).toBeNull();
  const left = asked().length;
  staysFor = Infinity;
  expect((await read('month'))?.rows).toHaveLength(720 * POSITIONS);
  expect(asked().length - left).toBeLessThan(8);
});
