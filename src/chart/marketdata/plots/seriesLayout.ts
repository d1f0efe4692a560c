/*
 * Works out where each line, bar and label of a small chart lies, as plain data for a component to
 * draw. The label widths are estimated first, since they fix the left and right edge of the plot;
 * then come the slots, the shapes from back to front, and at last the labels. All values pass
 * through `yOn`, which ties shapes and axis labels to the same scale.
 */
import { clamp } from '@/lib/clamp';
import { fmtClock, fmtDateTime } from '@/lib/timeFormat';
import { qel } from '@/ui/tokens';
import { barsPath, linesPath } from '../../view/plotPaths';
import type { Series } from '../series/pointSeries';
import { areaPath, monotonePath } from './monotonePath';
import type { PlotAxis, SeriesPlot } from './seriesPlot';

export const CHART_HEIGHT_PX = 167;
export const AXIS_LABEL_SIZE = 10;
const PLOT_TOP_PX = 7;
const PLOT_HEIGHT_PX = 144;
/**
 * 151, which leaves 2 above the row of times.
 */
const PLOT_BOTTOM_PX = PLOT_TOP_PX + PLOT_HEIGHT_PX;
const TIMES_TOP_PX = 153;
const OUTER_PX = 5;
const LABEL_GAP_PX = 6;
const FREE_RIGHT_PX = 8;
/**
 * Lifts an axis label so that its middle, not its top, is level with its tick.
 */
const HALF_LABEL_PX = 7;
/** Between two times. */
const LEAST_GAP_PX = 2;
/** Of a slot. */
const BAR_SHARE = 0.7;
/**
 * Of a slot too, but for both bars of a pair together.
 */
const PAIR_SHARE = 0.78;
const LINE_WIDTH = 1.2;
const AREA_OPACITY = 0.15;

interface Shape {
  path: string;
  fill?: string;
  fillOpacity?: number;
  stroke?: string;
  strokeWidth?: number;
}

/**
 * The box is LABEL_GAP_PX wider than the estimated text, which leaves room where the estimate
 * falls short. `isTouching` takes that gap off again.
 */
interface Label {
  text: string;
  left: number;
  top: number;
  width: number;
  textAlign: 'left' | 'center' | 'right';
}

interface SeriesLayout {
  /** The last one is drawn on top. */
  shapes: readonly Shape[];
  labels: readonly Label[];
}

/** Where everything of a small chart lies. Null where it has no room. */
export function seriesLayout(plot: SeriesPlot, width: number): SeriesLayout | null {
  const { times, left, right, bars, pairs, area, lines = [] } = plot;
  const leftW = widest(left.labels);
  const rightW = widest(right?.labels ?? []);
  const from = OUTER_PX + leftW + LABEL_GAP_PX;
  const to = width - (right ? LABEL_GAP_PX + rightW + OUTER_PX : FREE_RIGHT_PX);
  if (to <= from) return null;

  const hasBars = !!bars || !!pairs;
  const xs = slotXs(times.length, from, to - from, hasBars);
  const slotW = (to - from) / times.length;
  // A series meant for the right axis is measured on the left one if there is no right axis.
  const axisOf = (name: 'left' | 'right') => (name === 'right' && right) || left;
  const plotted = (values: Series, axis: PlotAxis) =>
    values.map((value, i) => (value === null ? null : { x: xs[i]!, y: yOn(axis, value) }));
  // Bars are measured on the left axis and reach down to the bottom of the plot, wherever zero
  // lies.
  const barShape = (values: Series, color: string, barW: number, shift = 0): Shape => {
    const rects = plotted(values, left).flatMap((point) =>
      point ? [{ x: point.x + shift, top: point.y, h: Math.max(0, PLOT_BOTTOM_PX - point.y) }] : [],
    );
    return { path: barsPath(rects, barW), fill: color };
  };

  // The grid lines come first and so lie behind everything. They follow the left ticks alone;
  // right labels meet them only if both axes have equally many ticks.
  const shapes: Shape[] = [
    {
      path: linesPath(
        left.scale.ticks.map((tick) => yOn(left, tick)),
        from,
        to,
      ),
      stroke: qel.line,
      strokeWidth: 1,
    },
  ];
  if (area) {
    const axis = axisOf(area.axis);
    // Zero may lie outside the axis. On one from 10 to 20 it would be at 7 + 2 * 144 = 295, and is
    // held at the bottom, 151.
    const zeroY = clamp(yOn(axis, 0), PLOT_TOP_PX, PLOT_BOTTOM_PX);
    const path = areaPath(plotted(area.values, axis), zeroY);
    shapes.push({ path, fill: area.color, fillOpacity: AREA_OPACITY });
  }
  if (bars) shapes.push(barShape(bars.values, bars.color, BAR_SHARE * slotW));
  if (pairs) {
    // In a slot of 10 each bar is 3.9 wide and shifted by 1.95, buy to the left and sell to the
    // right, so the two meet in the middle.
    const barW = (PAIR_SHARE * slotW) / 2;
    shapes.push(barShape(pairs.buy, qel.up, barW, -barW / 2));
    shapes.push(barShape(pairs.sell, qel.down, barW, barW / 2));
  }
  for (const { values, color, axis, width: strokeWidth = LINE_WIDTH } of lines) {
    shapes.push({ path: monotonePath(plotted(values, axisOf(axis))), stroke: color, strokeWidth });
  }

  const axisLabels = (axis: PlotAxis, place: Pick<Label, 'left' | 'width' | 'textAlign'>) =>
    axis.labels.map((text, k) => {
      return { text, top: yOn(axis, axis.scale.ticks[k]!) - HALF_LABEL_PX, ...place };
    });
  // The outer times are moved inwards to stay within the plot. The inner `Math.max` keeps the
  // upper bound from falling below `from` where the plot is narrower than the text.
  const timeLabels = labelledSlots(times.length).map((i): Label => {
    const text = timeLabel(times[i]!, plot.timeLabels);
    const textW = estimateLabelWidth(text);
    return {
      text,
      left: clamp(xs[i]! - textW / 2, from, Math.max(from, to - textW)),
      top: TIMES_TOP_PX,
      width: textW + LABEL_GAP_PX,
      textAlign: 'center',
    };
  });
  const rightBox = rightW + LABEL_GAP_PX;
  return {
    shapes,
    labels: [
      ...axisLabels(left, { left: OUTER_PX, width: leftW + LABEL_GAP_PX, textAlign: 'left' }),
      ...(right
        ? axisLabels(right, {
            left: width - OUTER_PX - rightBox,
            width: rightBox,
            textAlign: 'right',
          })
        : []),
      ...withRoom(timeLabels),
    ],
  };
}

/** Between wide scales two times would touch: those before the last one give way. */
function withRoom(labels: readonly Label[]): readonly Label[] {
  // The first and the last label matter most: one in between is kept only if it touches neither
  // the last one kept nor the final one. If the first touches the final one, only the final one
  // stays.
  const last = labels.at(-1);
  const kept: Label[] = [];
  for (const label of labels) {
    const before = kept.at(-1);
    if (before && isTouching(before, label)) continue;
    if (label === last || !isTouching(label, last!)) kept.push(label);
  }
  return kept;
}

const isTouching = (one: Label, next: Label): boolean =>
  next.left - one.left < one.width - LABEL_GAP_PX + LEAST_GAP_PX;

/**
 * Turned over, as y grows downwards: `hi` is at 7 and `lo` at 151. The two must differ, which the
 * padding in `axisScale` sees to.
 */
const yOn = ({ scale: { lo, hi } }: PlotAxis, value: number): number =>
  PLOT_TOP_PX + ((hi - value) / (hi - lo)) * PLOT_HEIGHT_PX;

/** Bars stand in the middle of their slots, and with them the lines; else a line fills the plot. */
export function slotXs(count: number, left: number, width: number, hasBars: boolean): number[] {
  // A single slot is centred even without bars, as `count - 1` would divide by zero.
  return Array.from({ length: count }, (_, i) => {
    if (hasBars || count === 1) return left + (width / count) * (i + 0.5);
    return left + (width * i) / (count - 1);
  });
}

/** Five, as evenly spread as there are slots. */
export const labelledSlots = (count: number): number[] =>
  count > 0 ? [...new Set([0, 1, 2, 3, 4].map((k) => Math.floor((k * (count - 1)) / 4)))] : [];

const timeLabel = (time: number, kind: SeriesPlot['timeLabels']): string =>
  kind === 'time' ? fmtClock(time) : fmtDateTime(time).slice(5, 10);

const widest = (labels: readonly string[]): number =>
  Math.max(0, ...labels.map(estimateLabelWidth));

/** Not measured: the plot's edges have to be known before any text is drawn. */
function estimateLabelWidth(text: string): number {
  // For 3.2K the sum is 0.62 + 0.3 + 0.62 + 0.72 = 2.26, which makes 24.6 in width.
  const ems = [...text].reduce((sum, character) => sum + emsOf(character), 0);
  return ems * AXIS_LABEL_SIZE + 2;
}

function emsOf(character: string): number {
  if (/[\d\-−]/.test(character)) return 0.62;
  if (/[.,:\s]/.test(character)) return 0.3;
  return character === '%' ? 0.95 : 0.72;
}
