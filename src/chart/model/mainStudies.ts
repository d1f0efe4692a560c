/*
 * Turns the names of chosen indicators into lines, titles and trends over all loaded candles; the
 * chart model cuts out the part in view afterwards. `mainStudies` starts with an empty result and
 * lets `addStudy` fill it name by name, so the order of the names is the order in the legend. The
 * calculations go through `keptStudy`, keyed by the candles and a name.
 */
import type { Candles } from '@/venue/candles/candle';
import {
  boll,
  ema,
  sar,
  sma,
  supertrend,
  vwap,
  type Series,
  type Trend,
} from '../indicators/indicators';
import { keptStudy } from '../indicators/keptStudy';

export const MAIN_INDICATORS = ['MA', 'EMA', 'BOLL', 'SAR', 'AVL', 'SUPER'] as const;
export const SUB_INDICATORS = ['VOL', 'MACD', 'RSI'] as const;
export type MainIndicator = (typeof MAIN_INDICATORS)[number];
export type SubIndicator = (typeof SUB_INDICATORS)[number];

/**
 * Each period takes the colour at its own index, so a fourth period would need a fourth colour.
 */
const MA_PERIODS = [7, 25, 99] as const;
export const INDICATOR_COLORS = ['#F0B90B', '#E040A8', '#8C6FE6'] as const;
const [COLOR_1, COLOR_2, COLOR_3] = INDICATOR_COLORS;

export interface StudyLine {
  label: string;
  color: string;
  series: Series;
}

/**
 * Plain lines go to `lines`. The two trends stand apart because their direction decides how they
 * are coloured; they are null when their name is not in the key.
 */
export interface MainStudies {
  lines: StudyLine[];
  titles: string[];
  sar: Trend | null;
  supertrend: Trend | null;
}

/** Of stored names those that there are, in the order stored. */
export const knownMainIndicators = (names: readonly string[]): MainIndicator[] =>
  names.flatMap((name) => MAIN_INDICATORS.find((known) => known === name) ?? []);

/**
 * An unknown name falls back to volume, so there is always a pane to show.
 */
export const knownSubIndicator = (name: string): SubIndicator =>
  SUB_INDICATORS.find((known) => known === name) ?? 'VOL';

/**
 * Kept under a name of its own, so that the averages and the bands share one list of closes.
 */
export const closesOf = (candles: Candles): number[] =>
  keptStudy(candles, 'closes', () => candles.map(({ close }) => close));

/**
 * The indicators over the price, for all loaded candles.
 *
 * @param key their names in the order of the alphabet, with commas between them
 */
export function mainStudies(candles: Candles, key: string): MainStudies {
  const studies: MainStudies = { lines: [], titles: [], sar: null, supertrend: null };
  // An empty key splits into one empty name, which matches no case, so the result stays empty. The
  // chart model relies on this when it draws a plain line.
  for (const name of key.split(',')) addStudy(studies, name, candles);
  return studies;
}

function addStudy(studies: MainStudies, name: string, candles: Candles): void {
  // `keptStudy` is told the candles and the name, but not the periods. If these became adjustable
  // they would have to be part of the name, or a result for other periods could be taken for this
  // one.
  const keep = <T>(compute: () => T): T => keptStudy(candles, name, compute);
  const closes = () => closesOf(candles);
  switch (name) {
    case 'AVL':
      studies.lines.push({
        label: 'AVL(20)',
        color: COLOR_1,
        series: keep(() => vwap(candles, 20)),
      });
      break;
    case 'BOLL': {
      const { up, mid, dn } = keep(() => boll(closes(), 20, 2));
      studies.titles.push('BOLL(20,2)');
      studies.lines.push(
        { label: 'UP', color: COLOR_1, series: up },
        { label: 'MB', color: COLOR_2, series: mid },
        { label: 'DN', color: COLOR_3, series: dn },
      );
      break;
    }
    case 'EMA':
    case 'MA': {
      const average = name === 'EMA' ? ema : sma;
      // All three averages are kept as one entry, in the order of `MA_PERIODS`, which the labels
      // below count on.
      const averages = keep(() => MA_PERIODS.map((period) => average(closes(), period)));
      averages.forEach((series, i) =>
        studies.lines.push({
          label: `${name}(${MA_PERIODS[i]})`,
          color: INDICATOR_COLORS[i]!,
          series,
        }),
      );
      break;
    }
    case 'SAR':
      studies.titles.push('SAR(0.02,0.2)');
      studies.sar = keep(() => sar(candles, 0.02, 0.2));
      break;
    case 'SUPER':
      studies.titles.push('SUPER(10,3)');
      studies.supertrend = keep(() => supertrend(candles, 10, 3));
      break;
  }
}
