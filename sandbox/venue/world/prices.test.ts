/*
 * Checks that the different views of the venue's prices agree: candles, trades, mids, pair lists
 * and the figures of a day. Most tests open a desk, move its clock or set a price, and then read
 * back what it reports. Two tests build markets directly from a seed, which lets them look at
 * single ticks; there tick 0 lies at START and earlier ticks are negative. Many expectations are
 * relations between two reads rather than fixed prices.
 */
import { expect, test } from 'vitest';
import { leg, openDesk, START } from '../testDesk';
import { INTERVALS } from './candles';
import { createMarkets, midUnits, TICK_MS } from './markets';
import { tradesOfTicks } from './trades';

const MARKETS = { extraMarkets: 0, extraDexes: 0, startedAt: START };

test('candles, trades and mids tell one story, also across a jump', () => {
  const { read, jump, wait, venue, clock } = openDesk();
  wait(100_000);
  jump('SOL', '150');
  wait(300_000);
  // Built apart from the desk, these markets never saw the jump, so they are compared only with
  // candles that end by START.
  const markets = createMarkets({ ...MARKETS, seed: 1 });
  const sol = markets.byCoin.get('SOL')!;
  for (const interval of ['1m', '3m', '5m'] as const) {
    const req = { coin: 'SOL', interval, startTime: START - 3_600_000, endTime: clock.now };
    const candles = read('candleSnapshot', { req });
    for (const [index, candle] of candles.entries()) {
      // The last candle has no follower, so its end counts as Infinity and the comparison with
      // trades passes it over.
      const end = candles[index + 1]?.t ?? Infinity;
      expect(Number(candle.h)).toBeGreaterThanOrEqual(Math.max(+candle.o, +candle.c));
      expect(Number(candle.l)).toBeLessThanOrEqual(Math.min(+candle.o, +candle.c));
      if (end > START) continue;
      // Rounding up at both ends takes the ticks from the candle's start up to its end, without
      // the end, so neighbouring candles share no tick.
      const from = Math.ceil((candle.t - START) / TICK_MS);
      const trades = tradesOfTicks(markets, sol, from, Math.ceil((end - START) / TICK_MS));
      const prices = trades.map(({ px }) => Number(px));
      expect([candle.o, candle.h, candle.l, candle.c].map(Number)).toEqual([
        prices[0],
        Math.max(...prices),
        Math.min(...prices),
        prices.at(-1),
      ]);
      const traded = trades.reduce((sum, { sz }) => sum + Number(sz), 0);
      // Sizes are added as floating-point numbers, so a difference below 0.005 is let through.
      expect(Number(candle.v)).toBeCloseTo(traded, 2);
    }
    // Compared as text, so the way the price is written must agree as well.
    expect(candles.at(-1)!.c).toBe(read('allMids', {}).SOL);
  }
  const { high24h, low24h } = venue.figures('SOL', clock.now)!;
  const hour = read('candleSnapshot', {
    req: { coin: 'SOL', interval: '1h', startTime: START - 3_600_000, endTime: clock.now },
  }).at(-1)!;
  // The jump went down to 150, so a high above 185 shows that the candle kept the prices from
  // before it.
  expect(Number(hour.h)).toBeGreaterThan(185);
  expect([hour.l, Number(low24h) <= 150]).toEqual([low24h, true]);
  expect(Number(high24h)).toBeGreaterThanOrEqual(Number(hour.h));
});

test('a price that was set is the price, however long the last tick is ago', () => {
  const { venue, clock } = openDesk();
  const seen = Array.from({ length: 10 }, () => {
    clock.now += 2_000;
    venue.setMarket('BTC', { mid: '90000' }, clock.now);
    return venue.figures('BTC', clock.now)!.midPx;
  });
  expect(new Set(seen)).toEqual(new Set(['90000']));
});

test.each(INTERVALS)('%s candles follow each other without a gap', (interval) => {
  const { read, clock } = openDesk();
  const req = { coin: 'BTC', interval, startTime: 0, endTime: clock.now };
  const candles = read('candleSnapshot', { req });
  expect(candles.length).toBeGreaterThan(30);
  expect(candles.length).toBeLessThanOrEqual(5_000);
  const gaps = new Set(candles.slice(1).map(({ t }, index) => t - candles[index]!.t));
  // Months last 28, 29, 30 or 31 days, hence up to four different gaps.
  expect(gaps.size).toBeLessThanOrEqual(interval === '1M' ? 4 : 1);
});

test('prices are on the tick, keep within reach and never stand still for long', () => {
  const markets = createMarkets({ ...MARKETS, seed: 3, extraMarkets: 20 });
  for (const market of markets.list) {
    const prices = new Set<number>();
    for (let tick = 0; tick < 7_200; tick += 9) {
      const mid = midUnits(market, tick);
      // Counts digits without the point and the leading zeros: 0.00123 leaves 123, which is 3, and
      // 150.25 leaves 15025, which is 5.
      expect(String(mid / 1e8).replace(/\D|^0\.0*/g, '').length).toBeLessThanOrEqual(6);
      expect(Math.abs(mid / 1e8 / market.openingPrice - 1)).toBeLessThan(0.08);
      prices.add(mid);
    }
    expect(prices.size).toBeGreaterThan(10);
  }
});

test('trades that follow each other differ in price', () => {
  const { read, wait } = openDesk();
  wait(60_000);
  const prices = read('recentTrades', { coin: 'BTC' }).map(({ px }) => px);
  const repeated = prices.filter((px, index) => px === prices[index - 1]);
  // Trades of one tick share its mid, so some repeats are normal.
  expect(repeated.length).toBeLessThan(prices.length / 3);
});

test('made-up pairs have a price of eight decimals, and another dollar to pay with', () => {
  const { read, venue, openTrader } = openDesk({ extraMarkets: 3 });
  const [{ tokens, universe }, figures] = read('spotMetaAndAssetCtxs', {});
  const [cheap, inUsdh, usual] = universe.slice(-3);
  const markOf = (name = '') => Number(figures.find(({ coin }) => coin === name)?.markPx);
  // A pair without figures gives NaN, which would fail this comparison and the next.
  expect(markOf(cheap?.name)).toBeLessThan(0.00001);
  expect(markOf(cheap?.name)).toBeGreaterThan(0);
  expect(inUsdh?.tokens[1]).toBe(1452);
  expect(usual?.tokens[1]).toBe(0);
  // The array must match in length too, so exactly one token has this name.
  expect(tokens.filter(({ name }) => name === 'USDH')).toMatchObject([{ index: 1452 }]);

  const { order } = openTrader('ann');
  const asset = venue.markets().find(({ coin }) => coin === inUsdh?.name)!;
  // Keeps two significant digits, and Number removes the exponent again: 123 becomes 1.2e+2 and
  // then 120.
  const p = String(Number(markOf(asset.coin).toPrecision(2)));
  expect(order([leg({ a: asset.assetId, p, s: '100' })])).toEqual([
    { error: 'Insufficient spot balance.' },
  ]);
});

test('a delisted pair leaves every list, and is the same when it is listed again', () => {
  const { read, venue, clock } = openDesk();
  const look = () => [
    read('spotMeta', {}).universe,
    Object.keys(read('allMids', {})),
    read('spotMetaAndAssetCtxs', {})[1].map(({ coin }) => coin),
  ];
  const before = look();
  venue.setMarket('@107', { delisted: true }, clock.now);
  expect(JSON.stringify(look())).not.toContain('@107');
  venue.setMarket('@107', { delisted: false }, clock.now);
  // Lists are compared in order, so the pair must return to its old place.
  expect(look()).toEqual(before);
});

test('one seed and the same requests give the same world, whatever the time of day', () => {
  const live = (startedAt: number, seed: number) => {
    const { clock, venue, openTrader, wait, jump, read } = openDesk({ startedAt, seed });
    clock.now = startedAt;
    const { order, address } = openTrader('ann');
    order([leg({ p: '200000' }), leg({ p: '60000', t: { limit: { tif: 'Gtc' } } })]);
    wait(700_000);
    jump('BTC', '61000');
    wait(60_000);
    const { marginSummary } = read('clearinghouseState', { user: address });
    return JSON.stringify([marginSummary, read('allMids', {}), venue.figures('BTC', clock.now)]);
  };
  expect(live(START, 1)).toBe(live(START, 1));
  // Without this, a world that ignored its seed would pass too.
  expect(live(START, 2)).not.toBe(live(START, 1));
  // The later start is no whole number of minutes away, so nothing reported may depend on where in
  // an hour the run begins.
  expect(live(START + 1_234_567, 1)).toBe(live(START, 1));
});
