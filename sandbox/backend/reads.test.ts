/*
 * Tests what the backend answers to reading calls: market series, the earn summary, points,
 * follows and the leaderboard. The sandbox starts anew with one trader before each test, and the
 * clock is moved by hand where days have to pass. Several tests hold one answer against another,
 * such as a series against the catalogue or the candles, so the two must come from the same
 * figures.
 */
import { afterAll, beforeEach, describe, expect, test } from 'vitest';
import { openTestSandbox } from '../testSandbox';
import type { Trader } from '../trader';

const { sandbox, clock, control, openTrader, wait, startAnew } = await openTestSandbox();
const DAY_MS = 86_400_000;
let trader: Trader;

afterAll(() => sandbox.close());
beforeEach(async () => {
  await startAnew();
  trader = await openTrader('ann@example.org');
});

describe('market data', () => {
  const get = (symbol: string, query: string) => {
    // The query is part of the path, and the cast lets the answer keep the type of its route.
    const path = `/v1/markets/${symbol}/data?${query}` as '/v1/markets/{symbol}/data';
    return trader.ask('get', path);
  };

  test('ends with what the catalogue says now', async () => {
    await control('/control/market', { coin: 'BTC', mid: '90000' });
    wait(30_000);
    const path = '/v1/markets/BTC' as '/v1/markets/{symbol}';
    const { markPrice, indexPrice, openInterest } = await trader.ask('get', path);
    const { points } = await get('BTC', 'metric=basis&interval=1h&limit=24');
    expect(points).toHaveLength(24);
    expect(points.at(-1)).toEqual({
      t: '2026-01-10T12:00:00Z',
      mark: markPrice,
      index: indexPrice,
    });
    // The move to 90000 shows in the running hour alone; the hour before keeps its higher price.
    expect(Number(points.at(-2)?.mark)).toBeGreaterThan(94_000);

    const [{ oi, mark } = {}] = (await get('BTC', 'metric=oi&interval=5m&limit=1')).points;
    // The series counts open interest in coins and the catalogue counts it in money, so the mark
    // turns one into the other.
    expect(Number(oi) * Number(mark)).toBeCloseTo(Number(openInterest), 2);
  });

  test('of takers is switched on first, and adds up to the candles', async () => {
    const taker = () => get('SOL', 'metric=taker&interval=15m&limit=4');
    await expect(taker()).rejects.toThrow('FEATURE_DISABLED');
    await control('/control/flags', { takerVolumeEnabled: true });
    const [{ t = '', buy, sell } = {}] = (await taker()).points;
    const startTime = Date.parse(t);
    // Start and end are the same moment, which picks the one candle that begins with the point.
    const req = { coin: 'SOL', interval: '15m', startTime, endTime: startTime } as const;
    const [candle] = await trader.read('candleSnapshot', { req });
    expect(Number(buy)).toBeGreaterThan(0);
    expect(Number(sell)).toBeGreaterThan(0);
    expect(Number(buy) + Number(sell)).toBeCloseTo(Number(candle?.v), 2);
  });

  test('begins when it was first recorded', async () => {
    // 48 days are asked for and 30 come back, none from before the recording began. ISO times of
    // one format sort as plain strings, so they can be compared directly.
    const { points, recordedSince } = await get('xyz:TSLA', 'metric=oi&interval=1d&limit=48');
    expect(points.length).toBe(30);
    expect(points[0]!.t >= recordedSince!).toBe(true);
    await expect(get('BTC', 'metric=oi&interval=7m')).rejects.toThrow('INVALID_INPUT');
  });
});

test('the earn summary has the interest of each whole day', async () => {
  const summary = async () => {
    const { yesterday, history } = await trader.ask('get', '/v1/me/earn/summary');
    return { yesterday: yesterday!, history: history! };
  };
  // The value less the basis, 10003.5 - 10000 = 3.5, shows up as the interest of the day before.
  const earn = { basis: '10000', value: '10003.5' };
  await control('/control/account', { email: trader.email, earn });
  expect(await summary()).toEqual({
    yesterday: { earnings: '3.5' },
    history: [{ day: '2026-01-09', earnings: '3.5' }],
  });
  clock.now += 2 * DAY_MS;
  const { yesterday, history } = await summary();
  expect(history.map(({ day }) => day)).toEqual(['2026-01-11', '2026-01-10', '2026-01-09']);
  // A day's interest at 4.85% a year: 10003.5 * 0.0485 / 365 is about 1.329. It is added to the
  // value, so the day before earned slightly less.
  expect(Number(yesterday.earnings)).toBeCloseTo((10_003.5 * 0.0485) / 365, 3);
  expect(Number(history[1]?.earnings)).toBeLessThan(Number(yesterday.earnings));

  const withdrawn = { type: 'borrowLend', operation: 'withdraw', token: 0, amount: null } as const;
  await trader.post(trader.sign(withdrawn));
  const { balances } = await trader.read('spotClearinghouseState', { user: trader.address });
  // The day of the withdrawal has to be over before its interest stands in the history. The
  // balance was read before this step, so the days together must give just what was paid out.
  clock.now += DAY_MS;
  const earned = (await summary()).history.reduce((sum, day) => sum + Number(day.earnings), 0);
  expect(Number(balances[0]?.total)).toBeCloseTo(10_000 + earned, 5);
});

test('a trader has points, others none until they are given some', async () => {
  const total = async (by: Trader) => (await by.ask('get', '/v1/points/me')).total;
  expect(await total(trader)).toBe('0');
  // An email that begins with trader is what brings the sample entries.
  const old = await openTrader('trader@example.org');
  const { entries } = await old.ask('get', '/v1/points/history');
  const sum = entries.reduce((points, { amount }) => points + Number(amount), 0);
  expect(Number(await total(old))).toBe(sum);
  // A total that was set is answered as it is, although this user has no entries to add up.
  await control('/control/account', { email: trader.email, points: { total: '7' } });
  expect(await total(trader)).toBe('7');
});

test('whom somebody follows is kept, and the leaders are the same for one seed', async () => {
  const leaders = async () => (await trader.ask('get', '/v1/leaderboard')).entries;
  const before = await leaders();
  const path = `/v1/follows/${before[0]?.address}` as '/v1/follows/{wallet}';
  await trader.ask('put', path);
  expect(await trader.ask('get', '/v1/follows')).toEqual({ wallets: [before[0]?.address] });
  // Following one of the leaders must leave the list as it was, in order and in figures.
  expect(await leaders()).toEqual(before);
});
