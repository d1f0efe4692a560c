import type { Candle, Candles } from '@/venue/candles/candle';
import type { Series, Trend } from '../indicators/indicators';
import { slotTime } from '../window/slotTime';
import { visibleWindow } from '../window/visibleWindow';
import { timeText } from './chartFormats';
import { mainStudies, type StudyLine, type SubIndicator } from './mainStudies';
import { pointList } from './pointList';
import { priceScale, priceTicks, type PriceRange } from './priceScale';
import { NO_SUB_PANE, subPane, toneColor, type ChartLine, type SubPane } from './subPane';

/*
 * All places are in points: x from the chart's left edge, y from the top of the price pane. The
 * time axis stands below the prices, and the smaller pane below that.
 */

export const TIME_AXIS_HEIGHT_PX = 26;
/** Kept free right of the bars, for the prices. */
export const PRICE_SCALE_WIDTH_PX = 56;
const SCALE_GAP_PX = 4;
const LABEL_ROOM_PX = { intraday: 140, daily: 175 };

export interface ChartModelInput {
  /** All that are loaded, oldest first. */
  candles: Candles;
  width: number;
  offset: number;
  /** The zoom: how many slots are in view. */
  bars: number;
  historyEnd: boolean;
  /** See `mainStudies`. */
  mainKey: string;
  subInd: SubIndicator;
  line: boolean;
  intraday: boolean;
  axisStep: number | null;
  coin: string;
  baseLabel?: string;
  decimals: number;
  /** With the time axis. */
  paneHeight: number;
  subPaneHeight: number;
}

export interface CandleGlyph {
  x: number;
  up: boolean;
  /** Of the body. */
  top: number;
  h: number;
  wickTop: number;
  wickBot: number;
}

export interface PriceMark {
  x: number;
  y: number;
  label: number;
}

/** One picture of the chart: what is in view, and where it stands. */
export interface ChartModel extends SubPane {
  /** The candles in view, oldest first. */
  c: Candles;
  items: CandleGlyph[];
  /** The one just out of view on the left, which a moving picture uncovers. */
  before: CandleGlyph | null;
  lines: ChartLine[];
  dotPts: { x: number; y: number; color: string }[];
  /** The closes, where they are drawn as a line. */
  linePts: string;
  /** The prices of the grid. */
  ticks: number[];
  tlabels: { x: number; text: string }[];
  y: (price: number) => number;
  priceAt: (y: number) => number;
  xAt: (index: number) => number;
  slot: number;
  bodyW: number;
  plotW: number;
  paneH: number;
  /** The last one in view. */
  last: Candle;
  /** The newest one loaded. */
  latest: Candle;
  off: number;
  start: number;
  leftGap: number;
  atLatest: boolean;
  n: number;
  historyEnd: boolean;
  bars: number;
  /** For the legend. */
  overlayLines: StudyLine[];
  legendTitle: string;
  /** The direction of the supertrend at each candle in view, as it is drawn. */
  trends: Trend['trend'];
  subTop: number;
  subBottom: number;
  hiMark: PriceMark;
  loMark: PriceMark;
}

/** Null when there is nothing to draw. */
export function buildChartModel(input: ChartModelInput): ChartModel | null {
  const { candles, width, bars, historyEnd, line, axisStep, intraday } = input;
  const latest = candles.at(-1);
  if (!latest || !(width > 0)) return null;

  const { off, start, end, leftGap, first, atLatest } = visibleWindow(
    candles.length,
    input.offset,
    historyEnd,
    bars,
  );
  const c = candles.slice(first, end);
  const inView = <Value>(series: readonly Value[]) => series.slice(first, end);

  const slot = (width - PRICE_SCALE_WIDTH_PX - SCALE_GAP_PX) / (bars + 1);
  const centerOf = (slotIndex: number) => slot * (slotIndex + 0.5);
  const xAt = (index: number) => centerOf(index + leftGap);

  const studies = mainStudies(candles, line ? '' : input.mainKey);
  const overlayLines = studies.lines.map((study) => ({ ...study, series: inView(study.series) }));
  const sar = studies.sar && trendInView(studies.sar, inView);
  const supertrend = studies.supertrend && trendInView(studies.supertrend, inView);

  const { highest, lowest } = extremes(c);
  const paneH = input.paneHeight - TIME_AXIS_HEIGHT_PX;
  const scale = priceScale(
    widened({ low: c[lowest]!.low, high: c[highest]!.high }, [
      ...overlayLines.map(({ series }) => series),
      ...(sar ? [sar.value] : []),
      ...(supertrend ? [supertrend.value] : []),
    ]),
    paneH,
  );
  const { y, priceAt } = scale;
  const markAt = (index: number, price: number) => ({ x: xAt(index), y: y(price), label: price });
  const runs = supertrend ? trendRuns(supertrend) : [];

  const glyph = ({ open, high, low, close }: Candle, x: number): CandleGlyph => {
    const top = y(Math.max(open, close));
    const h = Math.max(1, y(Math.min(open, close)) - top);
    return { x, up: close >= open, top, h, wickTop: y(high), wickBot: y(low) };
  };
  const hidden = candles[first - 1];

  const subTop = input.paneHeight;
  const sub =
    input.subPaneHeight > 0
      ? subPane(input.subInd, {
          ...input,
          c,
          inView,
          xAt,
          top: subTop,
          height: input.subPaneHeight,
        })
      : NO_SUB_PANE;

  return {
    ...sub,
    c,
    items: c.map((candle, i) => glyph(candle, xAt(i))),
    before: hidden ? glyph(hidden, xAt(-1)) : null,
    lines: [
      ...overlayLines.map(({ series, color }) => ({ points: pointList(series, xAt, y), color })),
      ...runs.map(({ from, values, trend }) => ({
        points: pointList(values, (i) => xAt(from + i), y),
        color: toneColor(trend === 1),
      })),
    ],
    dotPts: (sar?.value ?? []).flatMap((value, i) =>
      value === null ? [] : [{ x: xAt(i), y: y(value), color: toneColor(sar?.trend[i] === 1) }],
    ),
    linePts: line
      ? pointList(
          c.map(({ close }) => close),
          xAt,
          y,
        )
      : '',
    ticks: priceTicks(scale, paneH),
    tlabels: timeLabels({ c, leftGap, bars, slot, axisStep, intraday }, centerOf),
    y,
    priceAt,
    xAt,
    slot,
    bodyW: Math.max(1, Math.floor(slot * 0.6)),
    plotW: width,
    paneH,
    last: c.at(-1)!,
    latest,
    off,
    start,
    leftGap,
    atLatest,
    n: candles.length,
    historyEnd,
    bars,
    overlayLines,
    legendTitle: studies.titles.join('  '),
    trends: c.map((_, i) => trendOfRun(runs, i)),
    subTop,
    subBottom: subTop + input.subPaneHeight,
    hiMark: markAt(highest, c[highest]!.high),
    loMark: markAt(lowest, c[lowest]!.low),
  };
}

const trendInView = (
  { value, trend }: Trend,
  inView: <Value>(series: readonly Value[]) => readonly Value[],
): Trend => ({ value: inView(value), trend: inView(trend) });

/** By their indexes; of equal ones the older. */
function extremes(c: Candles) {
  let highest = 0;
  let lowest = 0;
  c.forEach(({ high, low }, i) => {
    if (high > c[highest]!.high) highest = i;
    if (low < c[lowest]!.low) lowest = i;
  });
  return { highest, lowest };
}

function widened({ low, high }: PriceRange, series: readonly Series[]): PriceRange {
  const range = { low, high };
  for (const values of series) {
    for (const value of values) {
      if (value === null) continue;
      range.low = Math.min(range.low, value);
      range.high = Math.max(range.high, value);
    }
  }
  return range;
}

interface TrendRun {
  /** Index of its first candle. */
  from: number;
  values: number[];
  trend: 1 | -1;
}

/** The stretches of one direction. A single candle makes no line. */
function trendRuns({ value, trend }: Trend): TrendRun[] {
  const runs: TrendRun[] = [];
  value.forEach((price, i) => {
    const direction = trend[i];
    if (price === null || !direction) return;
    const run = runs.at(-1);
    const goesOn = run?.trend === direction && run.from + run.values.length === i;
    if (goesOn) run.values.push(price);
    else runs.push({ from: i, values: [price], trend: direction });
  });
  return runs.filter(({ values }) => values.length > 1);
}

const trendOfRun = (runs: readonly TrendRun[], index: number): 1 | -1 | null =>
  runs.find(({ from, values }) => index >= from && index < from + values.length)?.trend ?? null;

interface TimeAxis extends Pick<ChartModelInput, 'bars' | 'axisStep' | 'intraday'> {
  c: Candles;
  leftGap: number;
  slot: number;
}

function timeLabels(
  { c, leftGap, bars, slot, axisStep, intraday }: TimeAxis,
  centerOf: (slotIndex: number) => number,
) {
  const room = intraday ? LABEL_ROOM_PX.intraday : LABEL_ROOM_PX.daily;
  const spacing = Math.max(1, Math.ceil(room / slot));
  const labels: ChartModel['tlabels'] = [];
  for (let i = Math.floor(spacing / 2); i < bars; i += spacing) {
    const time = slotTime(c, i - leftGap, axisStep);
    if (time !== null) labels.push({ x: centerOf(i), text: timeText(time, intraday) });
  }
  return labels;
}
