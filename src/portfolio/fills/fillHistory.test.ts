/*
 * Drives the query for a user's fills against a fake venue in fake time, and counts how often the
 * whole list is asked for. `open` starts a stream that begins with no fills, `happen` sends later
 * ones, and `reader` watches the query as a page would. All tests share the app's query cache, so
 * it is emptied after each; that also ends the following of the stream, which lasts as long as the
 * cache entry.
 */
import { QueryObserver } from '@tanstack/react-query';
import { afterEach, describe, expect, test, vi } from 'vitest';
import { queryClient } from '@/core/cache/queryClient';
import { sentFill } from '@/venue/testing/accountAnswers';
import { lateAnswer, openFakeAccount } from '@/venue/testing/fakeAccount';
import { pass, stopClock } from '@/venue/testing/fakeTime';
import { fillHistoryQuery } from './fillHistory';

const USER = '0xAbC';
let venue: ReturnType<typeof openFakeAccount>;

// The getter and the wrappers look `venue` up at each use, because every test puts a new one there
// after the mocks are set up.
vi.mock('@/venue/connection/connection', () => ({
  get connection() {
    return venue.connection;
  },
}));
vi.mock('@/venue/userAccount', () => ({
  fetchUserFillsHistory: (...asked: [string]) => venue.account.fetchUserFillsHistory(...asked),
  fetchUserFillsSince: (...asked: [string, number]) => venue.account.fetchUserFillsSince(...asked),
  peekToldFills: (user: string) => venue.account.peekToldFills(user),
  toldFillsCount: (user: string) => venue.account.toldFillsCount(user),
  streamBegun: (user: string) => venue.account.streamBegun(user),
  subscribeNewFills: (...asked: [string, never]) => venue.account.subscribeNewFills(...asked),
}));

stopClock();
afterEach(() => queryClient.clear());

/**
 * The time equals the id, so the numbers in a list show its order as well.
 */
const fill = (tid: number) => sentFill({ tid, time: tid });
const happen = (...tids: number[]) =>
  venue.say('userFills', { user: USER.toLowerCase(), fills: tids.map(fill) });

/** Somebody who looks at the list. */
function reader() {
  const observer = new QueryObserver(queryClient, fillHistoryQuery(USER));
  const end = observer.subscribe(() => {});
  return { end, tids: () => observer.getCurrentResult().data?.map(({ tid }) => tid) };
}

/** What the stream begins with. */
const begin = (fills: unknown[]) =>
  venue.say('userFills', { user: USER.toLowerCase(), isSnapshot: true, fills });

/** The stream is up already, as it is for whoever is signed in. */
async function open(userFills: unknown) {
  venue = openFakeAccount({ userFills });
  // This subscription keeps the stream up independently of any reader.
  venue.connection.subscribeUserEvents(USER, () => {});
  await pass(10);
  begin([]);
}

test('two readers cost one read, and ten fills on the stream none', async () => {
  await open([fill(2), fill(1)]);
  const [one, other] = [reader(), reader()];
  await pass(10);
  expect(one.tids()).toEqual([2, 1]);
  // Each message repeats the fill before it, so the list must also drop what it already holds.
  for (let tid = 3; tid < 13; tid += 1) happen(tid, tid - 1);
  other.end();
  await pass(10);
  // Makes the query run again; nothing was missed on the stream, so it returns the cached list
  // without asking the venue.
  await queryClient.invalidateQueries();
  expect(reader().tids()).toEqual([12, 11, 10, 9, 8, 7, 6, 5, 4, 3, 2, 1]);
  expect(venue.asks('userFills')).toBe(1);
});

test('a fill that an answer on its way does not know is in the list', async () => {
  const late = lateAnswer();
  await open(late.answer);
  const { tids } = reader();
  await pass(10);
  happen(2);
  // The answer knows only fill 1. Fill 2, heard while the read was on its way, has to be merged
  // in.
  late.give([fill(1)]);
  await pass(10);
  expect(tids()).toEqual([2, 1]);
});

test('after an interruption the rest is read, also when the first try fails', async () => {
  await open([fill(2), fill(1)]);
  const { tids } = reader();
  await pass(10);
  venue.answers.userFillsByTime = () => new Response(null, { status: 500 });
  venue.socket().events.closed();
  await pass(10_000);
  // Fill 5 shows at once although 3 and 4 are still missing.
  happen(5);
  expect(tids()).toEqual([5, 2, 1]);
  const since = vi.fn(() => [2, 3, 4, 5].map(fill));
  venue.answers.userFillsByTime = since;
  await queryClient.invalidateQueries(); // as the next round does
  await pass(10);
  expect(tids()).toEqual([5, 4, 3, 2, 1]);
  // Reading resumes from 2, the newest fill that a read has brought. Starting from 5, which only
  // the stream told, would leave the gap open.
  expect(since).toHaveBeenCalledWith(expect.objectContaining({ startTime: 2 }));
  expect(venue.asks('userFills')).toBe(1);
});

test('after more fills than one answer holds the list begins anew', async () => {
  await open([fill(1)]);
  const { tids } = reader();
  await pass(10);
  // An answer of 2000 rows may have been cut short, so the known list is not extended but replaced
  // by a whole read.
  venue.answers.userFillsByTime = Array.from({ length: 2000 }, (_, index) => fill(index + 1));
  venue.answers.userFills = [fill(9000), fill(8999)];
  venue.socket().events.closed();
  await pass(10_000);
  expect(tids()).toEqual([9000, 8999]);
});

test('who signs in next starts with nothing', async () => {
  await open([fill(1)]);
  const { end } = reader();
  await pass(10);
  end();
  // Removing the entry ends its subscription, so fill 2 reaches no list and the next reader needs
  // a whole read of its own.
  queryClient.clear();
  happen(2);
  expect(reader().tids()).toBeUndefined();
  await pass(10);
  expect(venue.asks('userFills')).toBe(2);
});

describe('with as many fills as a read brings, told when the stream began', () => {
  // Runs from 2000 down to 1, the newest first as the venue sends them.
  const told = Array.from({ length: 2000 }, (_, index) => fill(2000 - index));
  test('the list needs no read, and has what came since', async () => {
    await open([]);
    begin(told);
    happen(2001);
    const { tids } = reader();
    await pass(10);
    happen(2002);
    expect(tids()).toHaveLength(2002);
    expect(tids()?.slice(0, 3)).toEqual([2002, 2001, 2000]);
    expect(venue.asks('userFills')).toBe(0);
  });

  test('whoever comes before the stream waits a moment for it', async () => {
    venue = openFakeAccount({ userFills: [fill(9000)] });
    const early = reader();
    // The stream begins within the wait, so this reader takes its fills from there and costs no
    // read.
    await pass(1000);
    begin(told);
    await pass(10);
    expect(early.tids()).toHaveLength(2000);
    early.end();
    queryClient.clear();

    const { tids } = reader();
    // No beginning is told this time. The wait runs out within these 2500 ms and the venue is
    // read, which is the one read counted below.
    await pass(2500);
    expect(tids()).toEqual([9000]);
    expect(venue.asks('userFills')).toBe(1);
  });

  test('it is read where the stream told fewer, or was interrupted since', async () => {
    await open([fill(9000)]);
    // With 1999 fills, one short of a full read, the beginning does not stand in for it.
    begin(told.slice(1));
    const first = reader();
    await pass(10);
    expect(first.tids()).toEqual([9000]);
    first.end();
    queryClient.clear();

    begin(told);
    // The break makes even a full beginning unusable, since fills may have gone untold meanwhile.
    venue.socket().events.closed();
    await pass(10_000);
    const { tids } = reader();
    await pass(10);
    expect(tids()).toEqual([9000]);
  });
});
