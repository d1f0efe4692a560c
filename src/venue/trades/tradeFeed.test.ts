import { expect, test, vi } from 'vitest';
import { NOON, pass, stopClock } from '../testing/fakeTime';
import { createFakeVenue } from '../testing/fakeVenue';
import { createTradeFeed } from './tradeFeed';
import { tradeTapeRows } from './tradeTape';

stopClock();

const trade = (tid: number, px = '100') => ({
  coin: 'BTC',
  side: 'B',
  px,
  sz: '1',
  time: NOON + tid * 1000,
  tid,
});

test('the newest trades stand first; a silent stream is made up for by reads', async () => {
  const venue = createFakeVenue({ answer: () => [trade(2), trade(4), trade(3), { side: 'B' }] });
  vi.stubGlobal('fetch', venue.fetch);
  const feed = createTradeFeed('BTC', 3, { connection: venue.connection, hold: null });
  const end = feed.start();
  const shown = () => feed.state.getState().map(({ tid }) => tid);
  await pass(0);
  venue.say('trades', [trade(1), trade(2), { coin: 'BTC', px: 'unreadable' }]);
  await pass(20);
  expect(shown()).toEqual([2, 1]);
  expect(feed.state.getState()[0]).toEqual({
    price: 100,
    size: 1,
    side: 'buy',
    time: NOON / 1000 + 2,
    tid: 2,
  });

  await pass(2900);
  expect(venue.asked).toHaveLength(0);
  await pass(200);
  expect(shown()).toEqual([4, 3, 2]);
  expect(venue.asked).toHaveLength(1);

  venue.isAppActive = false;
  await pass(6000);
  end();
  venue.isAppActive = true;
  await pass(6000);
  expect(venue.asked).toHaveLength(1);
});

test('two feeds of a silent market are filled by the same reads', async () => {
  const venue = createFakeVenue({ answer: () => [trade(1)], opens: false });
  vi.stubGlobal('fetch', venue.fetch);
  const open = () => {
    const feed = createTradeFeed('BTC', 1, { connection: venue.connection, hold: null });
    return { end: feed.start(), shown: () => feed.state.getState().map(({ tid }) => tid) };
  };
  const first = open();
  await pass(1000);
  const second = open();
  await pass(11_500);
  expect([first.shown(), second.shown()]).toEqual([[1], [1]]);
  expect(venue.asked).toHaveLength(4);
  first.end();
  second.end();
});

test('rows of the tape keep their keys, also those that look alike', () => {
  const alike = { price: 1, size: 2, side: 'buy', time: 3 } as const;
  const first = tradeTapeRows([alike, { ...alike, tid: 7 }]);
  const next = tradeTapeRows([alike, alike, { ...alike, tid: 7 }], first);
  expect(first.map(({ key, isNew }) => [key, isNew])).toEqual([
    ['x3:1:2:buy', false],
    ['t7', false],
  ]);
  expect(next.map(({ key, isNew }) => [key, isNew])).toEqual([
    ['x3:1:2:buy#1', true],
    ['x3:1:2:buy', false],
    ['t7', false],
  ]);
});
