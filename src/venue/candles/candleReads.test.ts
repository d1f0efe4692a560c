/*
 * Exercises candle reads from request to cache against a fake venue on a stopped clock: sharing
 * one read, giving it up, serving copies until they expire, and reporting on them. Times are
 * chosen on both sides of each limit, so a changed constant or a `<` turned into `<=` shows up
 * here. Each test builds its own venue and reads through `setUp`, so cache and counters start
 * empty.
 */
import { describe, expect, test, vi } from 'vitest';
import { NOON, pass, stopClock } from '../testing/fakeTime';
import { createFakeVenue } from '../testing/fakeVenue';
import { candleCopyFresh, createCandleCache } from './candleCache';
import { createCandleReads, type CandleWindow } from './candleReads';
import { chartDebugSnapshot } from './chartDebugSnapshot';

const HOUR: CandleWindow = { coin: 'BTC', timeframe: '1h', count: 120 };

stopClock();

const row = { t: NOON, o: '1', h: '2', l: '1', c: '2', v: '0' };

function setUp(answer: () => unknown = () => [row]) {
  const venue = createFakeVenue({ answer });
  const ended = vi.fn();
  // Wraps the venue's fetch to watch the abort signal: `ended` tells that the request itself was
  // cancelled, not just that its promise was rejected.
  vi.stubGlobal('fetch', (url: string, init: RequestInit) => {
    init.signal?.addEventListener('abort', ended);
    return venue.fetch(url, init);
  });
  const { connection } = venue;
  // Without a candle server every read goes straight to the venue.
  const reads = createCandleReads({ connection, candleServerFor: () => null });
  return { ...reads, reads, connection, asked: venue.asked, ended };
}

// Hourly copies hold for less than 60 s, daily ones for less than 300 s. The last row is 1 ms old
// but crosses midnight UTC, which ends a daily copy at any age.
test.each([
  ['1h', NOON, 59_999, true],
  ['1h', NOON, 60_000, false],
  ['1D', NOON, 240_000, true],
  ['1D', NOON, 300_000, false],
  ['1D', NOON + 12 * 3_600_000 - 1, 1, false],
] as const)('a copy of %s bars from %i is fresh after %i ms: %s', (timeframe, at, age, fresh) => {
  expect(candleCopyFresh(timeframe, at, at + age)).toBe(fresh);
});

test('the cache forgets what was not used for longest', () => {
  const cache = createCandleCache();
  for (let index = 0; index < 60; index += 1) cache.set(`${index}`, { at: 0, candles: [] });
  // Reading moves 0 to the end of the order, so the 61st series pushes out 1 instead.
  cache.get('0');
  cache.set('new', { at: 0, candles: [] });
  expect(['0', '1', '2', 'new'].map((key) => cache.storedAt(key))).toEqual([0, null, 0, 0]);
});

describe('a window of candles', () => {
  test('is read once for all who want it, and then served from the cache', async () => {
    const { holdCandles, fetchCandles, peekCandles, prefetchCandles, asked } = setUp();
    const holds = [holdCandles(HOUR), holdCandles(HOUR)];
    // The symbol resolves to coin BTC and thus to the same series key, so this joins the read in
    // flight.
    prefetchCandles('BTC-PERP', '1h', 120);
    const [one, two] = await Promise.all(holds.map(({ promise }) => promise));
    expect(one).toEqual([{ time: NOON / 1000, open: 1, high: 2, low: 1, close: 2, volume: 0 }]);
    expect(two).toBe(one);
    await pass(59_999);
    expect(await fetchCandles('BTC', '1h', 120)).toBe(one);
    expect(holdCandles(HOUR).cachedAt).toBe(NOON);
    // One request for three callers. It starts 120 hourly bars back and ends 10 minutes ahead,
    // which allows for a slow clock.
    expect(asked).toEqual([
      {
        type: 'candleSnapshot',
        req: {
          coin: 'BTC',
          interval: '1h',
          startTime: NOON - 120 * 3_600_000,
          endTime: NOON + 600_000,
        },
      },
    ]);
    await pass(1);
    expect(peekCandles('BTC', '1h', 120)).toBeNull();
  });

  // A read is kept until 1200 ms after sending: left at 300 it has 900 to go, left at 2000 it ends
  // at once.
  test.each([
    ['soon after it was sent', 300, 900],
    ['late', 2000, 0],
  ])('that everybody left %s is given up', async (_, leftAfter, endsAfter) => {
    const { holdCandles, ended, candleReadsInFlight } = setUp(() => new Promise(() => {}));
    const hold = holdCandles(HOUR);
    const outcome = hold.promise.catch((error: Error) => error.name);
    await pass(leftAfter);
    hold.release();
    // A second release of the same hold must not lower the waiter count again.
    hold.release();
    expect(candleReadsInFlight().size).toBe(endsAfter > 0 ? 1 : 0);
    await pass(endsAfter);
    expect(await outcome).toBe('AbortError');
    expect(ended).toHaveBeenCalled();
  });

  test('is not taken from who reads it by a chart that closes', async () => {
    let answer: (rows: unknown) => void;
    const { holdCandles, fetchCandles } = setUp(() => new Promise((resolve) => (answer = resolve)));
    const candles = fetchCandles('BTC', '1h', 120);
    // `fetchCandles` counts as a waiter for good, so this release leaves one and starts no
    // abandoning.
    holdCandles(HOUR).release();
    await pass(5000);
    answer!([row]);
    expect(await candles).toHaveLength(1);
  });

  test('that expired may be shown while half of it still holds', async () => {
    const { fetchCandles, seedCandles } = setUp();
    await fetchCandles('BTC', '1m', 10);
    const minutes: CandleWindow = { coin: 'BTC', timeframe: '1m', count: 10 };
    expect(seedCandles(minutes, false).from).toBe('fresh');
    // Ten one-minute bars span 10 minutes, so an expired copy may be shown while younger than 5.
    // At 4 minutes it passes; at exactly 5 it does not.
    await pass(4 * 60_000);
    expect(seedCandles(minutes, true).from).toBe('expired');
    expect(seedCandles(minutes, false).from).toBe('none');
    await pass(60_000);
    expect(seedCandles(minutes, true).from).toBe('none');
  });

  test('with one unreadable bar is refused, and nothing of it is kept', async () => {
    // The close is a number where the stream of rows carries decimal strings, and one such bar
    // rejects the whole answer.
    const { fetchCandles, peekCandles } = setUp(() => [row, { ...row, c: 2 }]);
    await expect(fetchCandles('BTC', '1h', 120)).rejects.toThrow(
      'candleSnapshot: unrecognized answer',
    );
    expect(peekCandles('BTC', '1h', 120)).toBeNull();
  });
});

test('the report on a chart says what became of its reads', async () => {
  const { fetchCandles, reads, connection } = setUp(() => new Response('', { status: 500 }));
  await fetchCandles('BTC', '1D', 5).catch(() => {});
  await pass(1000);
  // The failure itself adds no count here, so the send to the venue stays the last event, 1000 ms
  // ago.
  expect(chartDebugSnapshot('BTC', connection, reads)).toMatchObject({
    series: { '1D:5': { hn: 1, src: '0/0/1', last: 'vn', lastAgoMs: 1000, inflight: null } },
    budget: { weight: 20 },
    app: 'active',
  });
  expect(chartDebugSnapshot('ETH', connection, reads)).toMatchObject({ series: {} });
});
