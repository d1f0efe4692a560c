import { expect, test } from 'vitest';
import { sureTime } from '../connection/time';
import { pass, stopClock } from '../testing/fakeTime';
import type { Candles } from './candle';
import { CandleNotHeldError, CandleServerError } from './candleErrors';
import { createCandleSources } from './candleSources';

stopClock();

const bars = (close: number): Candles => [{ time: 1, open: 1, high: 1, low: 1, close, volume: 1 }];
const FROM_SERVER = bars(1);
const FROM_VENUE = bars(2);

function setUp() {
  const sources = createCandleSources(sureTime);
  const log: string[] = [];

  /** Each source answers or fails after its time. */
  function race(
    server: { after: number; error?: Error },
    venue: { after: number; error?: Error },
    signal = new AbortController().signal,
  ) {
    const source =
      (name: string, { after, error }: typeof server, candles: Candles) =>
      (own: AbortSignal) => {
        log.push(`${name} asked`);
        own.addEventListener('abort', () => log.push(`${name} ended`));
        return new Promise<Candles>((resolve, reject) => {
          setTimeout(() => (error ? reject(error) : resolve(candles)), after);
        });
      };
    return sources
      .readCandles({
        server: source('server', server, FROM_SERVER),
        venue: source('venue', venue, FROM_VENUE),
        signal,
        onServerOver: (outcome) => log.push(outcome),
      })
      .then(
        (candles) => log.push(candles === FROM_SERVER ? 'from server' : 'from venue'),
        (error: Error) => log.push(error.message),
      );
  }
  return { race, log, ...sources };
}

test.each([
  ['fast', { after: 800 }, {}, ['server asked', 'ok', 'from server'], 0],
  [
    'slow',
    { after: 5000 },
    {},
    ['server asked', 'venue asked', 'failed', 'server ended', 'from venue'],
    1,
  ],
  [
    'without this series',
    { after: 10, error: new CandleNotHeldError(404) },
    {},
    ['server asked', 'notHeld', 'venue asked', 'from venue'],
    0,
  ],
  [
    'down, like the venue',
    { after: 10, error: new CandleServerError(500) },
    { error: new Error('venue down') },
    ['server asked', 'failed', 'venue asked', 'venue down'],
    1,
  ],
])('a server that is %s', async (_, server, venue, expected, failures) => {
  const { race, log, candleSourceSnapshot } = setUp();
  void race(server, { after: 100, ...venue });
  await pass(10_000);
  expect(log).toEqual(expected);
  expect(candleSourceSnapshot().failures).toBe(failures);
});

test('after three failures the venue is asked first for a while; those of one moment are one', async () => {
  const { race, log, candleSourceSnapshot } = setUp();
  const down = { after: 10, error: new CandleServerError(500) };
  const fail = async () => {
    void race(down, { after: 1 });
    void race(down, { after: 1 });
    await pass(20);
  };
  await fail();
  await fail();
  expect(candleSourceSnapshot()).toEqual({ failures: 2, venueFirstMs: 0 });
  await fail();
  expect(candleSourceSnapshot().venueFirstMs).toBe(30_000 - 10);
  log.length = 0;
  void race({ after: 1 }, { after: 1 });
  await pass(29_990);
  expect(log).toEqual(['venue asked', 'from venue']);
  void race({ after: 1 }, { after: 1 });
  await pass(1);
  expect(log.slice(2)).toEqual(['server asked', 'ok', 'from server']);
  expect(candleSourceSnapshot().failures).toBe(0);
});

test('who asked may give up, and nothing goes on', async () => {
  const { race, log } = setUp();
  const leave = new AbortController();
  void race({ after: 5000 }, { after: 5000 }, leave.signal);
  await pass(1000);
  leave.abort();
  await pass(0);
  expect(log).toEqual(['server asked', 'venue asked', 'server ended', 'venue ended', 'Aborted']);
});
