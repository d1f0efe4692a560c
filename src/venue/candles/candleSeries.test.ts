import { describe, expect, test, vi } from 'vitest';
import { createScreenGate, type ScreenGate } from '../screen/screenGate';
import { NOON, pass, stopClock } from '../testing/fakeTime';
import { createFakeVenue } from '../testing/fakeVenue';
import { createCandleReads, type CandleWindow } from './candleReads';
import { createCandleSeries, type CandleSeriesOptions } from './candleSeries';

const MINUTES: CandleWindow = { coin: 'BTC', timeframe: '1m', count: 3 };

stopClock();

const bar = (minute: number, close: number, volume = 1) => ({
  t: NOON + minute * 60_000,
  o: '1',
  h: '9',
  l: '1',
  c: String(close),
  v: String(volume),
});
const failure = (status: number, headers = {}) => new Response('', { status, headers });

function setUp(answer: () => unknown, options: CandleSeriesOptions = {}, hold?: ScreenGate) {
  const venue = createFakeVenue({ answer });
  vi.stubGlobal('fetch', venue.fetch);
  const { connection } = venue;
  const reads = createCandleReads({ connection, candleServerFor: () => null });
  const open = () => {
    const series = createCandleSeries(MINUTES, options, { connection, reads, hold: hold ?? null });
    const end = series.start();
    return {
      series,
      end,
      now: series.state.getState,
      closes: () => series.state.getState().candles.map(({ close }) => close),
    };
  };
  return {
    ...venue,
    venue,
    reads,
    open,
    stream: (...state: Parameters<typeof bar>) =>
      venue.say('candle', { s: 'BTC', i: '1m', ...bar(...state) }),
  };
}

describe('bars of the stream', () => {
  test('replace the last one or go on from it; a finished bar keeps its last close', async () => {
    const { open, stream } = setUp(() => [bar(0, 1), bar(1, 1)]);
    const { closes } = open();
    await pass(0);
    stream(1, 2);
    await pass(1000);
    expect(closes()).toEqual([1, 2]);
    stream(1, 3);
    stream(2, 4);
    stream(0, 9);
    await pass(1000);
    expect(closes()).toEqual([1, 3, 4]);
    stream(3, 5);
    await pass(1000);
    expect(closes()).toEqual([3, 4, 5]);
  });

  test('wait while the screen is behind another, and come in one step', async () => {
    const hold = createScreenGate(true);
    const { open, stream } = setUp(() => [bar(0, 1)], {}, hold);
    const { closes, series } = open();
    await pass(0);
    stream(0, 2);
    await pass(1000);
    hold.set(false);
    const drawn = vi.fn();
    series.state.subscribe(drawn);
    for (const minute of [1, 2, 3, 4]) {
      stream(minute, minute);
      await pass(1000);
    }
    expect(drawn).not.toHaveBeenCalled();
    hold.set(true);
    expect(closes()).toEqual([2, 3, 4]);
  });

  test('that came while a read was out stay', async () => {
    let answer: (rows: unknown) => void;
    const { open, stream } = setUp(() => new Promise((resolve) => (answer = resolve)));
    const { closes, now } = open();
    await pass(0);
    stream(1, 6, 5);
    stream(2, 7);
    await pass(1000);
    answer!([bar(0, 1), bar(1, 1, 4)]);
    await pass(0);
    expect(closes()).toEqual([1, 6, 7]);
    expect(now()).toMatchObject({ ready: true, loading: false, reading: false, error: null });
  });
});

describe('a failed read', () => {
  test('says why and when it is tried again, ever more rarely', async () => {
    const { open, asked } = setUp(() => failure(500));
    const { now } = open();
    const seen: [number, number][] = [];
    for (const waitMs of [0, 800, 1600, 12_400, 800, 1600, 22_400]) {
      await pass(waitMs);
      seen.push([asked.length, now().nextRetryAt! - Date.now()]);
    }
    expect(now()).toMatchObject({ error: { kind: 'http', status: 500 }, loading: false });
    expect(seen).toEqual([
      [1, 800],
      [2, 1600],
      [3, 12_400],
      [4, 800],
      [5, 1600],
      [6, 22_400],
      [7, 800],
    ]);
  });

  test('for weight waits until the venue answers again, however long that takes', async () => {
    let isBusy = true;
    const { open, asked } = setUp(() =>
      isBusy ? failure(429, { 'Retry-After': '12' }) : [bar(0, 1)],
    );
    const { now, closes } = open();
    await pass(0);
    expect(now()).toMatchObject({
      error: { kind: 'http', status: 429 },
      nextRetryAt: NOON + 12_000,
    });
    await pass(12_000 + 20_000 + 40_000 + 60_000 - 1);
    expect(asked).toHaveLength(4);
    isBusy = false;
    await pass(1);
    expect(closes()).toEqual([1]);
    expect(now()).toMatchObject({ error: null, nextRetryAt: null });
  });

  test('takes back an old copy that was shown, and leaves what is new', async () => {
    let isDown = false;
    const { open, stream, reads } = setUp(() => (isDown ? failure(500) : [bar(-2, 1)]), {
      showExpired: true,
    });
    await reads.fetchCandles('BTC', '1m', 3);
    await pass(61_000);
    isDown = true;
    const { now, closes, series } = open();
    expect(closes()).toEqual([1]);
    stream(2, 5);
    await pass(0);
    expect(now()).toMatchObject({ ready: false, restarts: 1 });
    expect(closes()).toEqual([5]);
    isDown = false;
    series.retry();
    await pass(0);
    expect(now()).toMatchObject({ ready: true, restarts: 1 });
    expect(closes()).toEqual([1]);
  });
});

test('a chart that failed is read again as soon as the venue can be reached', async () => {
  let isDown = true;
  const { open, connection } = setUp(() => (isDown ? failure(502) : [bar(0, 1)]));
  const { closes } = open();
  const readPrice = (dex: string) =>
    connection.postInfoBounded('http://venue/info', { type: 'allMids', dex });
  await Promise.all([readPrice('a'), readPrice('b')]);
  await pass(30_000);
  isDown = false;
  expect(closes()).toEqual([]);
  await readPrice('a');
  await pass(0);
  expect(closes()).toEqual([1]);
});

test('a cached copy is read anew when a bar has ended since: nobody heard its close', async () => {
  const { open, asked } = setUp(() => [bar(0, 1)]);
  await pass(30_000);
  for (const [waitMs, reads] of [
    [0, 1],
    [20_000, 1],
    [20_000, 2],
  ] as const) {
    await pass(waitMs);
    const { end } = open();
    await pass(0);
    expect(asked).toHaveLength(reads);
    end();
  }
});

test('an empty answer is asked for again after a while', async () => {
  const { open, asked } = setUp(() => []);
  const { now } = open();
  await pass(0);
  expect(now()).toMatchObject({ ready: true, candles: [], nextRetryAt: NOON + 10_000 });
  await pass(10_000);
  await pass(20_000);
  expect(asked).toHaveLength(3);
});

test('a new connection has the missed bars read; another lane’s does not', async () => {
  const { open, asked, socket, connection } = setUp(() => [bar(0, 1)]);
  open();
  await pass(0);
  const main = socket();
  connection.subscribe({ type: 'userFills', user: '0x1' }, () => {});
  await pass(0);
  expect(asked).toHaveLength(1);
  main.events.closed();
  await pass(2000);
  expect(asked).toHaveLength(2);
});

test('a stream that has gone quiet is noticed, and so is its return', async () => {
  let isDown = false;
  const answer = () => (isDown ? failure(500) : [bar(0, 1)]);
  const { open, venue } = setUp(answer, { watchStream: true });
  const { now } = open();
  await pass(0);
  isDown = true;
  venue.answersPings = false;
  await pass(15_000);
  expect(now().quietSince).toBeNull();
  await pass(5000);
  expect(now().quietSince).toBe(NOON);
  // Connections that open and say nothing bring no candles.
  await pass(60_000);
  expect(now().quietSince).toBe(NOON);
  venue.answersPings = true;
  await pass(30_000);
  expect(now().quietSince).toBeNull();
});

test('a series beside the main chart asks only when the user stays', async () => {
  const { open, asked } = setUp(() => [bar(0, 1)], { priority: 'deferrable', dwellMs: 600 });
  const first = open();
  await pass(599);
  first.end();
  await pass(1000);
  expect(asked).toHaveLength(0);
  open();
  await pass(600);
  expect(asked).toHaveLength(1);
});
