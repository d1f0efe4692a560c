import { afterEach, expect, test, vi } from 'vitest';
import {
  candleServerBase,
  candleServerUrl,
  fetchServerCandles,
  parseCandleColumns,
} from './candleServer';

const MAIN = 'https://api.main/info';
const request = { coin: 'xyz:TSLA', interval: '1d', count: 2 };
const answer = {
  coin: 'xyz:TSLA',
  interval: '1d',
  t: [1000, 2999],
  o: ['1', '2'],
  h: ['3', '4'],
  l: ['0.5', '1'],
  c: ['2', '3'],
  v: ['0', '10.5'],
};

afterEach(() => {
  vi.unstubAllGlobals();
});

test.each([
  ['https://backend//', MAIN, 'https://backend'],
  ['http://backend', MAIN, null],
  ['https://backend', 'https://api.test/info', null],
  ['https://backend', 'https://api.main.evil/info', null],
])('for a backend at %s and an endpoint at %s candles come from %s', (backend, info, base) => {
  expect(candleServerBase(backend, MAIN, info)).toBe(base);
});

test('the request names the series as the venue does', () => {
  expect(candleServerUrl('https://b', { ...request, endTimeMs: 5.7 })).toBe(
    'https://b/v1/candles?coin=xyz%3ATSLA&interval=1d&count=2&end=5',
  );
});

test('columns become bars', () => {
  expect(parseCandleColumns(answer, request)).toEqual([
    { time: 1, open: 1, high: 3, low: 0.5, close: 2, volume: 0 },
    { time: 2, open: 2, high: 4, low: 1, close: 3, volume: 10.5 },
  ]);
});

test.each([
  ['another coin', { coin: 'BTC' }],
  ['another interval', { interval: '1h' }],
  ['times that do not rise', { t: [2, 2] }],
  ['columns of different length', { c: ['1'] }],
  ['a price of 0', { l: ['0', '1'] }],
  ['a signed price', { o: ['-1', '1'] }],
  ['a JSON number', { v: [1, '1'] }],
])('an answer with %s is refused as a whole', (_, change) => {
  expect(() => parseCandleColumns({ ...answer, ...change }, request)).toThrow(
    'candles: unrecognized answer',
  );
});

test.each([
  [new Response('', { status: 404 }), 'CandleNotHeldError'],
  [new Response('', { status: 503 }), 'CandleNotHeldError'],
  [Response.json({ ...answer, t: [], o: [], h: [], l: [], c: [], v: [] }), 'CandleNotHeldError'],
  [new Response('', { status: 500 }), 'CandleServerError'],
])('what the server does not hold is no failure of it', async (response, name) => {
  vi.stubGlobal('fetch', async () => response);
  const candles = fetchServerCandles('https://b', request, new AbortController().signal);
  await expect(candles).rejects.toMatchObject({ name });
});
