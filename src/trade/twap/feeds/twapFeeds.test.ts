/*
 * Runs the feeds of one user against a fake account, with a clock that moves when a test calls
 * pass. Each test opens its own feeds, follows what it needs, lets the venue speak through the say
 * helpers, and then reads the stores. The counters of unreadable messages and the set of lanes
 * already warned about belong to their modules, so they carry over from test to test.
 */
import { expect, test, vi } from 'vitest';
import { sentFill } from '@/venue/testing/accountAnswers';
import { failing, openFakeAccount } from '@/venue/testing/fakeAccount';
import { pass, stopClock } from '@/venue/testing/fakeTime';
import { joinLanes } from './runningTwaps';
import { createTwapFeeds, TWAP_SLICE_FILLS_MAX } from './twapFeeds';
import { twapDecodeDropCounts, twapLastDecodeDrop } from './twapFrames';

const user = '0xabc';

stopClock();

/**
 * Holds no twapId: it comes from the pair or the record around the state.
 */
const state = (coin = 'BTC') => ({
  coin,
  side: 'B',
  sz: '1',
  executedSz: '0',
  executedNtl: '0',
  minutes: 30,
  reduceOnly: false,
  randomize: false,
  timestamp: 1_700_000_000_000,
});
/**
 * Here time is in seconds, while the timestamp in the state is in milliseconds. The order of the
 * history goes by time.
 */
const row = (twapId: number, status = 'activated', time = 1_700_000_000) => ({
  twapId,
  time,
  state: state(),
  status: { status },
});

function open(answers: Record<string, unknown> = {}) {
  const venue = openFakeAccount({ twapHistory: [], userTwapSliceFills: [], ...answers });
  const feeds = createTwapFeeds(user, venue);
  return {
    venue,
    feeds,
    // The main dex is added by joinLanes, so a call without arguments looks at the main lane
    // alone.
    running: (dexes: string[] = []) => joinLanes(feeds.lanes.getState(), dexes),
    sayStates: (dex: string, states: unknown) => venue.say('twapStates', { user, dex, states }),
    // Without isSnapshot the rows are merged into those held; with it they replace them.
    sayHistory: (history: unknown, isSnapshot?: true) =>
      venue.say('userTwapHistory', { user, isSnapshot, history }),
    statuses: () =>
      feeds.history.getState().rows.map(({ state: { twapId }, status }) => `${twapId} ${status}`),
  };
}

test('a dex that never answers hides the others for five seconds', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { feeds, running, sayStates } = open();
  ['', 'xyz'].forEach(feeds.followLane);
  // A minute of silence on both lanes starts no countdown: the five seconds of xyz run from the
  // main lane's first answer.
  await pass(60_000);
  sayStates('', [[1, state()]]);
  await pass(4999);
  expect(running(['xyz'])).toMatchObject({ data: [{ twapId: 1 }], answered: false });
  await pass(1);
  expect(running(['xyz']).answered).toBe(true);
  expect(warn).toHaveBeenCalledOnce();
  // A lane that was given up is still listened to, so its late answer joins the list, after the
  // main lane's.
  sayStates('xyz', [[2, state('xyz:TSLA')]]);
  expect(running(['xyz']).data.map(({ twapId }) => twapId)).toEqual([1, 2]);
});

test('an empty list of running TWAPs is an answer, an unreadable one is none', async () => {
  const { feeds, running, sayStates } = open();
  feeds.followLane('');
  await pass(10);
  // The one element cannot be read, so the whole message counts as no answer and the lane stays
  // unanswered.
  sayStates('', [['?', {}]]);
  expect(running().answered).toBe(false);
  // Pairs in either order and a record around a state are read. The fourth is read but has ended,
  // and the last has no usable state, which leaves 7, 8 and 9.
  sayStates('', [
    [7, state()],
    [state(), 8],
    { twapId: 9, state: state() },
    { ...state(), twapId: 10, status: 'finished' },
    [11, {}],
  ]);
  expect(running().data.map(({ twapId }) => twapId)).toEqual([7, 8, 9]);
  sayStates('', 'nonsense');
  expect(running().data).toHaveLength(3);
  sayStates('', []);
  expect(running()).toEqual({ data: [], answered: true });
  // The three are the '?' pair, the pair with 11, and 'nonsense'. Since the counts are shared, a
  // test placed earlier that drops states would change them.
  expect(twapDecodeDropCounts()).toMatchObject({ states: 3, statesNotRunning: 1 });
  expect(twapLastDecodeDrop()).toMatchObject({ dropped: { states: 'nonsense' } });
});

test('a list that was never answered is asked for anew', async () => {
  const { venue, feeds, running, sayStates } = open();
  const end = feeds.followLane('');
  await pass(10);
  const asked = () => venue.subscribed('twapStates').length;
  expect(asked()).toBe(1);
  // Closes the lane's stream and subscribes again, hence the second subscription. The history is
  // not followed here, so nothing is read for it.
  feeds.askAgain();
  await pass(10);
  expect(asked()).toBe(2);
  sayStates('', [[7, state()]]);
  expect(running().data).toHaveLength(1);
  end();
});

test('the history is what the stream says, the last word on each TWAP first', async () => {
  const { feeds, sayHistory, statuses } = open();
  feeds.followHistory();
  await pass(10);
  // An empty message that is no snapshot tells nothing, so it does not count as an answer.
  sayHistory([]);
  expect(feeds.history.getState().isAnswered).toBe(false);
  sayHistory([row(1), row(2)], true);
  sayHistory([row(1, 'terminated')]);
  // Its time of 1 is older than that of the row held, so TWAP 2 stays activated. The two rows then
  // share a time, and the higher id comes first.
  sayHistory([row(2, 'error', 1)]);
  expect(statuses()).toEqual(['2 activated', '1 terminated']);
  sayHistory([], true);
  expect(feeds.history.getState()).toEqual({ rows: [], isAnswered: true });
});

test('while the streams are alive nothing is read, however many screens look', async () => {
  const { venue, feeds, sayHistory } = open();
  const ends = [feeds.followHistory(), feeds.followSlices(), feeds.followLane('')];
  await pass(10);
  sayHistory([row(1)], true);
  venue.say('userTwapSliceFills', { user, isSnapshot: true, twapSliceFills: [] });
  ends.push(feeds.followHistory(), feeds.followSlices()); // and hear no snapshot of their own
  // Twelve rounds of 5 seconds, each with a message, keep the silence below the 15 seconds that
  // would let the polls read. A message about running TWAPs is enough, as the silence is that of
  // the account's streams together.
  for (let second = 0; second < 60; second += 5) {
    await pass(5000);
    venue.say('twapStates', { user, dex: '', states: [[1, state()]] });
  }
  expect([venue.asks('twapHistory'), venue.asks('userTwapSliceFills')]).toEqual([0, 0]);
  expect(venue.subscribed('userTwapHistory')).toHaveLength(1);
  ends.forEach((end) => end());
  // A stream closes in a microtask after its last follower has left. The rows stay as last known,
  // but no longer count as answered.
  await pass(10);
  expect(feeds.history.getState()).toMatchObject({ rows: [{}], isAnswered: false });
});

test('where the stream says nothing, the history is read every 15 seconds', async () => {
  const { venue, feeds, statuses } = open({ twapHistory: failing() });
  feeds.followHistory();
  await pass(4999);
  expect(venue.asks('twapHistory')).toBe(0);
  await pass(1);
  expect(feeds.history.getState().isAnswered).toBe(false);
  venue.answers.twapHistory = [row(3, 'finished')];
  // Reads fall at 5, 15 and 30 seconds after opening, as the interval runs from the opening and
  // not from the first read. The first one fails and publishes nothing; the second brings the row.
  await pass(10_000);
  expect(statuses()).toEqual(['3 finished']);
  await pass(15_000);
  expect(venue.asks('twapHistory')).toBe(3);
});

test('of the slices the newest are kept, and each once', async () => {
  const { venue, feeds } = open();
  feeds.followSlices();
  await pass(10);
  const slices = (first: number, count: number) =>
    Array.from({ length: count }, (_, index) => {
      const tid = first + index;
      return { twapId: 1, fill: { ...sentFill({ tid, time: tid }), hash: 0 } };
    });
  venue.say('userTwapSliceFills', { user, isSnapshot: true, twapSliceFills: slices(1, 1999) });
  // Repeats 1999 and adds 2000 and 2001. That makes 2001 different fills, one over the limit, so
  // the oldest, 1, is dropped and the list runs from 2001 down to 2.
  venue.say('userTwapSliceFills', { user, twapSliceFills: slices(1999, 3) });
  const { rows } = feeds.slices.getState();
  expect(rows).toHaveLength(TWAP_SLICE_FILLS_MAX);
  expect([rows[0]!.fill.tid, rows.at(-1)!.fill.tid]).toEqual([2001, 2]);
});
