import { expect, test, vi } from 'vitest';
import { VenueHeldError } from '@/lib/venueHeldError';
import { createAccountVersion } from '../connection/accountVersion';
import { sureTime } from '../connection/time';
import { NOON, pass, stopClock } from '../testing/fakeTime';
import { createEventPace, eventPauseMs, ORDERS_PACE } from './eventPace';
import { createLaneFeed, type LaneFeedNeeds } from './laneFeed';
import { createReadRounds } from './readRounds';

const USER = '0xAbC';

stopClock();

/** Dexes that answer with a text; "x" holds something, others do not. */
function setUp(changes: Partial<LaneFeedNeeds<string>> = {}, dexes = ['', 'x', 'y']) {
  const sent: string[] = [];
  const time = sureTime;
  const accountVersion = createAccountVersion(time);
  const world = { weight: 0, isActive: true };
  const feed = createLaneFeed<string>({
    time,
    accountVersion,
    onUserEventsBegun: () => () => {},
    rounds: createReadRounds({ time, isAppActive: () => world.isActive }),
    pace: createEventPace({ time, spent: () => world.weight, weights: ORDERS_PACE }),
    hears: 'own',
    hasRows: (answer) => answer === 'x',
    calmMs: () => 60_000,
    async read(_, dex) {
      sent.push(`${dex || 'main'} ${Date.now() - NOON}`);
      return dex;
    },
    onRead() {},
    ...changes,
  });
  const end = feed.follow(USER, dexes, () => {});
  const take = () => sent.splice(0);
  return { feed, world, end, take, bump: accountVersion.bump };
}

test('an event has only its own dexes read, and with "shared" those where something is held', async () => {
  const own = setUp();
  const shared = setUp({ hears: 'shared' });
  await pass(10_000);
  [own, shared].forEach(({ take }) => take());
  own.bump(['y:TSLA']);
  shared.bump(['y:TSLA']);
  await pass(5000);
  expect(own.take()).toEqual(['y 10400']);
  expect(shared.take()).toEqual(['x 10400', 'y 10400']);
});

test('an event that names no coin has all read: first where something is held, then bit by bit', async () => {
  const { bump, take } = setUp({}, ['', 'a', 'b', 'x']);
  await pass(10_000);
  take();
  bump();
  await pass(5000);
  expect(take()).toEqual(['x 10400', 'main 11400', 'a 11400', 'b 12400']);
});

test.each([
  [0, 1000],
  [250, 1000],
  [375, 2500],
  [2000, 4000],
])('with %d of the minute’s weight spent, events are read %d ms apart', (weight, pause) => {
  expect(eventPauseMs(weight, ORDERS_PACE)).toBe(pause);
});

test('a long row of fills is followed all the way, and costs no more than the minute has', async () => {
  const { bump, world, take } = setUp({}, ['']);
  await pass(10_000);
  take();
  world.weight = 600;
  let oldest = 0;
  for (let fill = 0; fill < 80; fill += 1) {
    bump(['BTC']);
    await pass(700);
  }
  const times = take().map((read) => Number(read.split(' ')[1]));
  times.reduce((last, at) => {
    oldest = Math.max(oldest, at - last);
    return at;
  });
  expect(times.length).toBeLessThanOrEqual(15);
  expect(oldest).toBeLessThanOrEqual(4000);
});

test('what was asked for, or has changed, while a read was out is read once more', async () => {
  const answers: ((answer: string) => void)[] = [];
  const { feed, bump } = setUp({ read: () => new Promise((resolve) => answers.push(resolve)) }, [
    '',
  ]);
  await pass(100);
  feed.ask(USER);
  bump(['BTC']);
  answers[0]!('old');
  await pass(0);
  expect(feed.peek(USER, '').answer).toBe('old');
  expect(feed.isCurrent(USER, '')).toBe(false);
  expect(answers).toHaveLength(2);
  answers[1]!('new');
  await pass(2000);
  expect(feed.isCurrent(USER, '')).toBe(true);
  expect(answers).toHaveLength(2);
});

test('a read that the app itself held back is tried again when there is room', async () => {
  let tries = 0;
  const { feed } = setUp(
    {
      async read() {
        tries += 1;
        if (tries === 1) throw new VenueHeldError('ceiling', NOON + 30_000);
        return 'here';
      },
    },
    [''],
  );
  await pass(29_999);
  expect(feed.peek(USER, '').trouble?.isHeld).toBe(true);
  expect(tries).toBe(1);
  await pass(1);
  expect(feed.peek(USER, '')).toMatchObject({ answer: 'here', trouble: null });
});

test('one more dex starts no other anew, and after the end nothing is asked', async () => {
  const { feed, end, take, bump } = setUp({}, ['', 'x']);
  await pass(0);
  take();
  end();
  const endMore = feed.follow('0xABC', ['', 'x', 'y'], () => {});
  await pass(1000);
  expect(take()).toEqual(['y 0']);
  endMore();
  feed.ask(USER);
  bump();
  await pass(600_000);
  expect(take()).toEqual([]);
});

test('a phone whose clock was set back goes on reading', async () => {
  const { take, bump } = setUp({}, ['']);
  await pass(10_000);
  take();
  bump(['BTC']);
  await pass(1000);
  expect(take()).toHaveLength(1);
  vi.setSystemTime(NOON - 3_600_000);
  await pass(10_000);
  expect(take()).toHaveLength(1);
});
