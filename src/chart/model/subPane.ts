/*
 * Works out what the pane below the prices shows: bars, lines, reference labels and the series
 * behind the readout. subPane picks the builder for the chosen indicator. Each builder takes its
 * study over all loaded candles and cuts it to the view afterwards, so that an average at the left
 * edge still rests on the candles before it. It then makes its own scale from values to heights,
 * which its bars, lines and labels share.
 */
import { splitSymbol } from '@/lib/priceFormat';
import { qel } from '@/ui/tokens';
import type { Candles } from '@/venue/candles/candle';
import { macd, rsi, sma, type Series } from '../indicators/indicators';
import { keptStudy } from '../indicators/keptStudy';
import { fmtSigned, fmtVol } from './chartFormats';
import { closesOf, INDICATOR_COLORS, type SubIndicator } from './mainStudies';
import { pointList } from './pointList';

/** Kept free above the tallest volume bar. */
const VOL_HEADROOM_FRACTION = 0.35;
const [COLOR_1, COLOR_2, COLOR_3] = INDICATOR_COLORS;

export interface ChartBar {
  x: number;
  top: number;
  h: number;
  color: string;
}

export interface ChartLine {
  points: string;
  color: string;
}

/** The smaller pane below the prices. */
export interface SubPane {
  subBars: ChartBar[];
  subLines: ChartLine[];
  /**
   * Heights on the same scale as the bars and lines, each with its text.
   */
  subRefs: { y: number; label: string }[];
  /**
   * Raw values with their formatter. VOL lists two series here that have no line of their own.
   */
  subSeries: {
    label: string;
    series: Series;
    color: string;
    fmt: (value: number | null) => string;
  }[];
}

export interface SubPaneInput {
  /** All that are loaded. */
  candles: Candles;
  /** Those in view. */
  c: Candles;
  /** What of a series over all candles is in view. */
  inView: (series: Series) => Series;
  /**
   * Takes an index within the view, not among all loaded candles.
   */
  xAt: (index: number) => number;
  top: number;
  height: number;
  coin: string;
  baseLabel?: string;
  decimals: number;
}

/**
 * One shared object, so its arrays must not be changed by whoever receives it.
 */
export const NO_SUB_PANE: SubPane = { subBars: [], subLines: [], subRefs: [], subSeries: [] };

/**
 * The table is declared further down; that works because it is read only when this is called,
 * after the module has loaded.
 */
export const subPane = (indicator: SubIndicator, input: SubPaneInput): SubPane =>
  panes[indicator](input);

export const toneColor = (isUp: boolean): string => (isUp ? qel.up : qel.down);

/**
 * Being a Record over SubIndicator, it fails to compile when an indicator has no builder.
 */
const panes: Record<SubIndicator, (input: SubPaneInput) => SubPane> = {
  VOL({ candles, c, inView, xAt, top, height, coin, baseLabel }) {
    const bottom = top + height;
    // Starts from 0, which is also the result for an empty view.
    const most = c.reduce((highest, { volume }) => Math.max(highest, volume), 0);
    // With a height of 100 the tallest bar takes 65. Without the check a view with no volume would
    // divide 0 by 0 and give NaN heights.
    const y = (volume: number) =>
      most > 0 ? bottom - (volume / most) * height * (1 - VOL_HEADROOM_FRACTION) : bottom;
    const volumes = () => candles.map(({ volume }) => volume);
    // Once trading stops a running sum leaves a rest, which may lie below zero.
    const aboveZero = (value: number | null) => value && Math.max(value, 0);
    // The name carries the period, so VOL5 and VOL10 stay apart. Values are held at zero before
    // the cut, and null passes through as null.
    const average = (period: number) =>
      inView(keptStudy(candles, `VOL${period}`, () => sma(volumes(), period).map(aboveZero)));
    const averages = [
      { label: 'MA(5)', series: average(5), color: COLOR_1 },
      { label: 'MA(10)', series: average(10), color: COLOR_3 },
    ];
    const base = baseLabel ?? splitSymbol(coin).base;
    // The second is an estimate: the whole volume counted at the close, so 10 traded in a candle
    // closing at 20 gives 200.
    const own = [
      { label: `VOL(${base})`, series: c.map(({ volume }) => volume), color: qel.sub },
      {
        label: 'VOL(USDC)',
        series: c.map(({ volume, close }) => volume * close),
        color: qel.sub,
      },
    ];
    // The reference label sits at 35 of 100 from the top, exactly where the tallest bar ends.
    return {
      subBars: c.map(({ volume, open, close }, i) => ({
        x: xAt(i),
        top: y(volume),
        h: bottom - y(volume),
        color: toneColor(close >= open),
      })),
      subLines: averages.map(({ series, color }) => ({ points: pointList(series, xAt, y), color })),
      subRefs: [{ y: top + height * VOL_HEADROOM_FRACTION, label: fmtVol(most) }],
      subSeries: [...own, ...averages].map((entry) => ({ ...entry, fmt: fmtVol })),
    };
  },

  MACD({ candles, inView, xAt, top, height, decimals }) {
    const study = keptStudy(candles, 'MACD', () => macd(closesOf(candles), 12, 26, 9));
    const [dif, dea, hist] = [inView(study.dif), inView(study.dea), inView(study.hist)];
    // One scale for all three series, taken from the largest distance to zero, keeps zero in the
    // middle. Nulls count as 0, and the tiny start value prevents a division by zero.
    const most = [...dif, ...dea, ...hist].reduce<number>(
      (highest, value) => Math.max(highest, Math.abs(value ?? 0)),
      1e-9,
    );
    const center = top + height / 2;
    // Leaves 8 pixels free at both ends: with a height of 100 and a largest value of 4, the value
    // 4 is drawn 42 above the center and -2 is drawn 21 below it.
    const y = (value: number) => center - (value / most) * (height / 2 - 8);
    const fmt = (value: number | null) => fmtSigned(value, decimals);
    // Nulls are dropped while mapping, not before, so each bar keeps its index and stands under
    // its candle. A bar near zero is still 1 pixel high.
    return {
      subBars: hist.flatMap((value, i) =>
        value === null
          ? []
          : [
              {
                x: xAt(i),
                top: Math.min(center, y(value)),
                h: Math.max(1, Math.abs(y(value) - center)),
                color: toneColor(value >= 0),
              },
            ],
      ),
      subLines: [
        { points: pointList(dif, xAt, y), color: COLOR_1 },
        { points: pointList(dea, xAt, y), color: COLOR_2 },
      ],
      subRefs: [
        { y: center, label: '0' },
        { y: y(most), label: fmt(most) },
        { y: y(-most), label: fmt(-most) },
      ],
      subSeries: [
        { label: 'DIF', series: dif, color: COLOR_1, fmt },
        { label: 'DEA', series: dea, color: COLOR_2, fmt },
        { label: 'MACD', series: hist, color: qel.sub, fmt },
      ],
    };
  },

  RSI({ candles, inView, xAt, top, height }) {
    const series = inView(keptStudy(candles, 'RSI', () => rsi(closesOf(candles), 14)));
    // A fixed scale from 0 to 100 with 6 pixels free at both ends, so the view's own extremes do
    // not stretch it. In a pane 112 high, 70 lies 36 below the top.
    const y = (value: number) => top + 6 + ((100 - value) / 100) * (height - 12);
    // Only null becomes a dash; a value of 0 still reads 0.00.
    const fmt = (value: number | null) => value?.toFixed(2) ?? '—';
    return {
      subBars: [],
      subLines: [{ points: pointList(series, xAt, y), color: COLOR_1 }],
      subRefs: [70, 30].map((value) => ({ y: y(value), label: String(value) })),
      subSeries: [{ label: 'RSI(14)', series, color: COLOR_1, fmt }],
    };
  },
};
