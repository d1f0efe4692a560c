import type { CurvePoint, PortfolioWindows } from '../account/portfolio';

export type SparklineWindow = 'day' | 'week' | 'month' | 'allTime';

export interface SparklinePoint {
  x: number;
  /** In USDC. */
  y: number;
}

const PERP_ONLY: Record<SparklineWindow, string> = {
  day: 'perpDay',
  week: 'perpWeek',
  month: 'perpMonth',
  allTime: 'perpAllTime',
};

const FIXTURE_POINTS = 24;

/** The profit of a window: of the whole account, or of its perpetuals where only these moved. */
export function pickSeries(portfolio: PortfolioWindows, window: SparklineWindow): CurvePoint[] {
  const series = [window, PERP_ONLY[window]]
    .map((name) => portfolio.find(([each]) => each === name)?.[1].pnlHistory ?? [])
    .filter(({ length }) => length > 0);
  return series.find((points) => points.some(([, pnl]) => Number(pnl) !== 0)) ?? series[0] ?? [];
}

export const sparklinePoints = (series: readonly CurvePoint[]): SparklinePoint[] =>
  series.map(([, value], x) => ({ x, y: Number(value) }));

/** For preview builds: a line by chance, and always the same one for a wallet. */
export function fixtureSparkline(wallet: string): SparklinePoint[] {
  let state = 0;
  for (const letter of wallet) state = (state * 31 + letter.charCodeAt(0)) % MODULUS;
  let y = 0;
  return Array.from({ length: FIXTURE_POINTS }, (_, x) => {
    state = (state * 16_807 + 1) % MODULUS;
    y += state / MODULUS - 0.45;
    return { x, y };
  });
}

const MODULUS = 2_147_483_647;
