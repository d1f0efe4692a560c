import { describe, expect, test, vi } from 'vitest';
import { createMarket } from '../createMarket';
import { pass, stopClock } from '../testing/fakeTime';
import { createFakeVenue } from '../testing/fakeVenue';
import { parseAssetCtx } from './assetCtx';
import { parseAllMids, parseSpotMids } from './midsAnswers';

stopClock();

function setUp(answer: (request: Record<string, unknown>) => unknown = () => ({})) {
  const venue = createFakeVenue({ answer });
  vi.stubGlobal('fetch', venue.fetch);
  const market = createMarket({ connection: venue.connection, candleServerFor: () => null });
  return { ...venue, ...market, venue };
}

describe('an answer with mids', () => {
  test('is split into perpetuals and spot pairs', () => {
    const answer = {
      BTC: '5',
      'xyz:TSLA': '6',
      '@1': '7',
      'A/B': '8',
      '#1': '9',
      ETH: '0',
      SOL: 1,
    };
    expect([...parseAllMids(answer)]).toEqual([
      ['BTC', 5],
      ['xyz:TSLA', 6],
      ['A/B', 8],
    ]);
    expect([...parseSpotMids(answer)]).toEqual([
      ['@1', 7],
      ['A/B', 8],
    ]);
    expect(parseAllMids({}).size).toBe(0);
  });

  test.each([[null], [[]], [{ BTC: 5 }]])('is refused as a whole when it is %j', (answer) => {
    expect(() => parseAllMids(answer)).toThrow('allMids: unrecognized answer');
  });
});

describe('mids of whole dexes', () => {
  test('come by stream, and by reads while that is silent; failed reads are made up for', async () => {
    let isDown = false;
    const { allMids, asked, say, subscribed } = setUp(() =>
      isDown ? new Response('', { status: 500 }) : { BTC: '100' },
    );
    const end = allMids.follow([]);
    await pass(500);
    expect(asked).toHaveLength(1);
    say('allMids', { mids: { BTC: '101' } });
    say('allMids', { mids: 'unreadable' });
    await pass(500);
    expect(allMids.mids.getState().get('BTC')).toBe(101);

    isDown = true;
    await pass(5000);
    expect(asked).toHaveLength(1);
    await pass(3000);
    expect(asked).toHaveLength(3);
    isDown = false;
    await pass(2000);
    expect(allMids.mids.getState().get('BTC')).toBe(100);

    end();
    const reads = asked.length;
    await pass(10_000);
    expect(asked).toHaveLength(reads);
    expect(subscribed('allMids')).toEqual(['{"type":"allMids"}']);
  });

  test('an answer that was long on its way does not take the prices back', async () => {
    let answer: (mids: unknown) => void;
    const { allMids, say } = setUp(() => new Promise((resolve) => (answer = resolve)));
    allMids.follow([]);
    await pass(1000);
    say('allMids', { mids: { BTC: '101' } });
    answer!({ BTC: '100' });
    await pass(1000);
    expect(allMids.mids.getState().get('BTC')).toBe(101);
  });

  test('two screens with different dexes do not freeze each other’s prices', async () => {
    const { allMids, socket } = setUp();
    const first = allMids.follow(['xyz']);
    const second = allMids.follow(['abc']);
    await pass(0);
    // As a screen changes its list: the old wish ends just before the new one.
    first();
    allMids.follow(['xyz', 'abc']);
    await pass(0);
    second();
    await pass(0);
    expect(socket().sent.map(({ method }) => method)).toEqual(Array(3).fill('subscribe'));
  });

  test('nobody is told while no price has changed', async () => {
    const { allMids, say } = setUp();
    allMids.follow([]);
    const told = vi.fn();
    allMids.mids.subscribe(told);
    for (const mid of ['1', '1', '2']) {
      await pass(1000);
      say('allMids', { mids: { BTC: mid } });
    }
    await pass(1000);
    expect(told).toHaveBeenCalledTimes(2);
  });
});

describe('a live mark', () => {
  const ctx = (markPx: unknown, midPx: unknown = null) => ({ coin: 'BTC', ctx: { markPx, midPx } });

  test('is one stream for all who show it, and goes with the last of them', async () => {
    const { liveMarks, say, socket } = setUp();
    const { acquireLiveMark, releaseLiveMark, prices } = liveMarks;
    acquireLiveMark('BTC');
    acquireLiveMark('BTC');
    await pass(0);
    say('activeAssetCtx', ctx('100', '100.5'));
    await pass(300);
    releaseLiveMark('BTC');
    await pass(0);
    expect([...prices.getState().marks]).toEqual([['BTC', 100]]);
    releaseLiveMark('BTC');
    acquireLiveMark('BTC');
    await pass(0);
    expect(socket().sent).toHaveLength(1);
    releaseLiveMark('BTC');
    await pass(0);
    expect(prices.getState().marks.size).toBe(0);
    expect(socket().sent.at(-1)).toMatchObject({ method: 'unsubscribe' });
  });

  test('goes after 15 seconds without news, and no one takes an old mid for a price', async () => {
    const { liveMarks, allMids, peekMid, say, connection, venue } = setUp(() =>
      Promise.reject(new TypeError('no network')),
    );
    allMids.follow([]);
    liveMarks.acquireLiveMark('BTC');
    await pass(0);
    say('allMids', { mids: { BTC: '99', ETH: '9' } });
    say('activeAssetCtx', ctx('100', '101'));
    await pass(1000);
    expect([peekMid('BTC'), peekMid('ETH'), peekMid('xyz:TSLA')]).toEqual([101, 9, 0]);
    venue.isAppActive = false;
    await pass(14_000);
    expect(liveMarks.prices.getState().marks.size).toBe(1);
    await pass(1);
    expect(liveMarks.prices.getState().marks.size).toBe(0);
    expect([peekMid('BTC'), peekMid('ETH')]).toEqual([0, 0]);
    expect(allMids.mids.getState().get('ETH')).toBe(9);
    expect(connection.feedHealth.isStale()).toBe(true);
  });

  test.each([
    ['0', 0, false],
    [undefined, 0, true],
  ])('of %j is none', async (markPx, marks, stale) => {
    const { liveMarks, say, connection } = setUp();
    liveMarks.acquireLiveMark('BTC');
    await pass(14_000);
    say('activeAssetCtx', ctx(markPx));
    await pass(2000);
    expect(liveMarks.prices.getState().marks.size).toBe(marks);
    expect(connection.feedHealth.isStale()).toBe(stale);
  });
});

test('figures that the venue leaves out stay away, others fall back to the mark', () => {
  expect(
    parseAssetCtx({ markPx: '5', midPx: null, openInterest: '-1', dayNtlVlm: '7' }, 1),
  ).toEqual({ at: 1, markPx: 5, midPx: 5, oraclePx: 5, prevDayPx: 0, dayNtlVlm: 7 });
  expect(parseAssetCtx({ midPx: '5' }, 1)).toBeNull();
});
