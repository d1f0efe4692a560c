import type { Candles } from '@/venue/candles/candle';

/** One value for each candle; null where there are too few before it. */
export type Series = readonly (number | null)[];
type Numbers = readonly number[];

/** Values with the direction that they stand for: 1 is rising, -1 falling. */
export interface Trend {
  value: Series;
  trend: readonly (1 | -1 | null)[];
}

/** The simple moving average. */
export function sma(values: Numbers, period: number): Series {
  let sum = 0;
  return values.map((value, i) => {
    sum += value - (i >= period ? values[i - period]! : 0);
    return i >= period - 1 ? sum / period : null;
  });
}

/** The exponential moving average, which starts from the first value. */
export function ema(values: Numbers, period: number): Series {
  const share = 2 / (period + 1);
  let average = values[0] ?? 0;
  return values.map((value, i) => {
    if (i > 0) average = value * share + average * (1 - share);
    return i >= period - 1 ? average : null;
  });
}

/** Bollinger's bands: an average, and so many deviations above and below it. */
export function boll(values: Numbers, period = 20, deviations = 2) {
  const mid = sma(values, period);
  const spread = mid.map((average, i) => {
    if (average === null) return null;
    let squares = 0;
    for (let j = i - period + 1; j <= i; j++) squares += (values[j]! - average) ** 2;
    return deviations * Math.sqrt(squares / period);
  });
  const band = (side: 1 | -1): Series =>
    mid.map((average, i) => (average === null ? null : average + side * spread[i]!));
  return { mid, up: band(1), dn: band(-1) };
}

/** The parabolic stop and reverse. */
export function sar(candles: Candles, step = 0.02, most = 0.2): Trend {
  const value: (number | null)[] = candles.map(() => null);
  const trend: (1 | -1 | null)[] = candles.map(() => null);
  const [first, second] = candles;
  if (!first || !second) return { value, trend };

  let isRising = second.close >= first.close;
  const highest = Math.max(first.high, second.high);
  const lowest = Math.min(first.low, second.low);
  let extreme = isRising ? highest : lowest;
  let stop = isRising ? lowest : highest;
  let pace = step;
  for (let i = 1; i < candles.length; i++) {
    const { high, low } = candles[i]!;
    const before = candles[i - 1]!;
    const earlier = candles[i - 2] ?? before;
    const next = stop + pace * (extreme - stop);
    stop = isRising
      ? Math.min(next, before.low, earlier.low)
      : Math.max(next, before.high, earlier.high);
    const isTurned = isRising ? low < stop : high > stop;
    if (isTurned) {
      stop = extreme;
      isRising = !isRising;
      extreme = isRising ? high : low;
      pace = step;
    } else if (isRising ? high > extreme : low < extreme) {
      extreme = isRising ? high : low;
      pace = Math.min(most, pace + step);
    }
    value[i] = stop;
    trend[i] = isRising ? 1 : -1;
  }
  return { value, trend };
}

/** The average price of the last candles, weighted by volume. */
export function vwap(candles: Candles, period = 20): Series {
  return candles.map((_, i) => {
    if (i < period - 1) return null;
    // Each window anew: a running sum leaves a rest, and once trading stops that is all there is.
    let value = 0;
    let volume = 0;
    for (let j = i - period + 1; j <= i; j++) {
      value += typicalPrice(candles, j) * candles[j]!.volume;
      volume += candles[j]!.volume;
    }
    return volume > 0 ? value / volume : typicalPrice(candles, i);
  });
}

function typicalPrice(candles: Candles, i: number): number {
  const { high, low, close } = candles[i]!;
  return (high + low + close) / 3;
}

/** Wilder's average true range. */
export function atr(candles: Candles, period = 10): Series {
  let average = 0;
  return candles.map(({ high, low, close }, i) => {
    const before = candles[i - 1]?.close ?? close;
    const range = Math.max(high - low, Math.abs(high - before), Math.abs(low - before));
    average = i < period ? average + range / period : (average * (period - 1) + range) / period;
    return i >= period - 1 ? average : null;
  });
}

/** The band that a trend has not broken yet. */
export function supertrend(candles: Candles, period = 10, multiplier = 3): Trend {
  const ranges = atr(candles, period);
  const value: (number | null)[] = [];
  const trend: (1 | -1 | null)[] = [];
  let bands: { upper: number; lower: number } | null = null;
  let direction: 1 | -1 = 1;
  candles.forEach(({ high, low, close }, i) => {
    const range = ranges[i]!;
    if (range === null) {
      value.push(null);
      trend.push(null);
      return;
    }
    const middle = (high + low) / 2;
    let upper = middle + multiplier * range;
    let lower = middle - multiplier * range;
    if (bands) {
      const before = candles[i - 1]?.close ?? close;
      // The close is held against the bands of the candle before.
      if (direction === 1 && close < bands.lower) direction = -1;
      else if (direction === -1 && close > bands.upper) direction = 1;
      if (upper > bands.upper && before <= bands.upper) upper = bands.upper;
      if (lower < bands.lower && before >= bands.lower) lower = bands.lower;
    }
    bands = { upper, lower };
    value.push(direction === 1 ? lower : upper);
    trend.push(direction);
  });
  return { value, trend };
}

/** How two averages drift apart, the average of that, and the difference. */
export function macd(values: Numbers, fast = 12, slow = 26, signal = 9) {
  const slowLine = ema(values, slow);
  const dif: Series = ema(values, fast).map((value, i) => {
    const other = slowLine[i]!;
    return value === null || other === null ? null : value - other;
  });
  const first = dif.findIndex((value) => value !== null);
  const settled = first < 0 ? [] : (dif.slice(first) as number[]);
  const unsettled = dif.slice(0, dif.length - settled.length);
  const dea: Series = [...unsettled, ...ema(settled, signal)];
  const hist: Series = dif.map((value, i) => {
    const average = dea[i]!;
    return value === null || average === null ? null : value - average;
  });
  return { dif, dea, hist };
}

/** Wilder's relative strength, from 0 to 100. */
export function rsi(values: Numbers, period = 14): Series {
  let gain = 0;
  let loss = 0;
  return values.map((value, i) => {
    if (i === 0) return null;
    const change = value - values[i - 1]!;
    const mean = (average: number, now: number) =>
      i <= period ? average + now / period : (average * (period - 1) + now) / period;
    gain = mean(gain, Math.max(change, 0));
    loss = mean(loss, Math.max(-change, 0));
    if (i < period) return null;
    return loss === 0 ? 100 : 100 - 100 / (1 + gain / loss);
  });
}
