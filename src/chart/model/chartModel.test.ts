/*
 * Builds whole chart models from made-up candles and checks what can be seen of them: places,
 * labels, grid prices and the smaller pane. `modelInput` supplies a complete input, and each test
 * changes just the fields it is about. The last cases check the step of the price grid by itself.
 */
import { expect, test } from 'vitest';
import { hourlyCandles } from '../testing/candles';
import { modelInput } from '../testing/modelInput';
import { buildChartModel, type ChartModelInput } from './chartModel';
import { niceStep } from './priceScale';

/**
 * The `!` holds as long as a case leaves candles and a width; the null cases call
 * `buildChartModel` themselves.
 */
const build = (changes: Partial<ChartModelInput> = {}) => buildChartModel(modelInput(changes))!;
const ALL = 'AVL,BOLL,EMA,MA,SAR,SUPER';

test('without a candle or a width there is nothing to draw', () => {
  expect(buildChartModel(modelInput({ candles: [] }))).toBeNull();
  expect(buildChartModel(modelInput({ width: 0 }))).toBeNull();
});

test('prices and places belong to each other, and every indicator is in the pane', () => {
  const model = build({ mainKey: ALL });
  expect(model.priceAt(model.y(380))).toBeCloseTo(380, 9);
  const heights = model.lines.flatMap(({ points }) =>
    points.split(' ').map((point) => Number(point.split(',')[1])),
  );
  // An indicator may run above the highest candle or below the lowest, so the price range has to
  // be widened by its values before the scale is made.
  expect(Math.min(...heights)).toBeGreaterThanOrEqual(0);
  expect(Math.max(...heights)).toBeLessThanOrEqual(model.paneH);
  // The marks are the candles' own.
  expect(model.hiMark.label).toBe(401);
  // The order is that of the names in the key. SAR and SUPER are not among these lines, as they
  // are drawn as dots and as runs of one direction.
  expect(model.overlayLines.map(({ label }) => label)).toEqual(
    'AVL(20) UP MB DN EMA(7) EMA(25) EMA(99) MA(7) MA(25) MA(99)'.split(' '),
  );
});

test.each([100, 160, 300])('prices beside a chart of %d points do not touch', (paneHeight) => {
  const { ticks, y } = build({ paneHeight });
  const places = ticks.map(y);
  expect(places.length).toBeGreaterThan(0);
  // Prices rise from tick to tick while y grows downwards, so the earlier place minus the next one
  // is the positive gap.
  places.slice(1).forEach((place, i) => expect(places[i]! - place).toBeGreaterThan(14));
});

// Averages of equal prices differ from them by rounding alone, at nearly every other price.
test.each([0.1, 1.1, 97_003.3, 0.000_004_56, 3.3e-7])(
  'a market that rests at %d is drawn',
  (px) => {
    const candles = hourlyCandles(300, { open: px, high: px, low: px, close: px });
    const model = build({ candles, mainKey: ALL });
    expect(model.ticks.length).toBeGreaterThan(0);
    // The candles span no range at all, and a range made of rounding errors alone must not lead to
    // a flood of ticks.
    expect(model.ticks.length).toBeLessThan(20);
    expect(model.y(px)).toBeGreaterThan(0);
    expect(model.y(px)).toBeLessThan(model.paneH);
  },
);

test.each([
  [1, 0],
  [20, 0],
  [33, 0],
  [34, 1],
])('%d candles make %d bars of MACD', (count, bars) => {
  expect(build({ candles: hourlyCandles(count), subInd: 'MACD' }).subBars).toHaveLength(bars);
});

test('a line has no indicators, and months no time where there is no candle', () => {
  const line = build({ line: true, mainKey: ALL });
  expect([line.lines, line.dotPts, line.legendTitle]).toEqual([[], [], '']);
  expect(line.linePts.split(' ')).toHaveLength(50);
  const labels = (axisStep: number | null) =>
    build({ candles: hourlyCandles(10), axisStep }).tlabels.length;
  expect(labels(3600)).toBe(2);
  expect(labels(null)).toBe(0);
});

test('a bar of a day tells also the hour in which it began', () => {
  const labels = (intraday: boolean) => build({ intraday }).tlabels.map(({ text }) => text);
  // Intraday labels leave out the year, which is why the two patterns differ at their start.
  expect(labels(true)[0]).toMatch(/^01-\d\d \d\d:\d\d$/);
  expect(labels(false)[0]).toMatch(/^2026-01-\d\d \d\d:\d\d$/);
});

test('the average volume falls to nothing when trading stops, and not below', () => {
  const candles = [0.3, 0.2, 0.1, 0.7, 0.1, 0, 0, 0, 0, 0, 0].map((volume, i) => {
    return { ...hourlyCandles(11)[i]!, volume };
  });
  // The last six volumes are 0, so the average of the last five is 0. A sum kept by adding and
  // subtracting tenths can end slightly below that, and `toFixed` would write it as '-0'.
  const average = build({ candles }).subSeries.find(({ label }) => label === 'MA(5)')!;
  expect(average.fmt(average.series.at(-1)!)).toBe('0');
});

// Each step divides its range into four to five parts: 10 / 2 is 5, and 11 / 2.5 is 4.4.
test.each([
  [10, 2],
  [11, 2.5],
  [0.9, 0.2],
  [40_000, 10_000],
])('a range of %d has a grid of %d', (range, step) => expect(niceStep(range)).toBeCloseTo(step, 9));
