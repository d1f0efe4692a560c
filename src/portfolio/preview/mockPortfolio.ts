import {
  HOME_TIME_SPANS,
  type HomeTimeSpan,
  type PortfolioBySpan,
  type PortfolioSpan,
} from '@/portfolio/periods/timeSpans';

/* What preview builds show in place of the venue's answers. */

export const MOCK_TOTAL_VALUE = 12482.94;

const RESULTS: Record<HomeTimeSpan, readonly [pnlAbs: number, pnlPct: number]> = {
  '1D': [428.18, 3.55],
  '1W': [1204.32, 10.68],
  '1M': [-382.11, -2.97],
  '3M': [2103.45, 20.27],
  '1Y': [5991.2, 92.3],
  ALL: [7482.94, 149.66],
};

/** How much of the way has been made at each point. */
const WAY = [
  0, 0.08, 0.05, 0.18, 0.13, 0.3, 0.24, 0.34, 0.46, 0.42, 0.58, 0.55, 0.7, 0.66, 0.84, 0.79, 0.93,
  1,
];

export const MOCK_PORTFOLIO = bySpan((span) => {
  const [pnlAbs, pnlPct] = RESULTS[span];
  const points = curve(MOCK_TOTAL_VALUE - pnlAbs, MOCK_TOTAL_VALUE);
  return { span, totalValue: MOCK_TOTAL_VALUE, pnlAbs, pnlPct, points };
});

export const ZERO_PORTFOLIO = bySpan((span) => ({
  span,
  totalValue: 0,
  pnlAbs: 0,
  pnlPct: 0,
  points: [],
}));

function bySpan(build: (span: HomeTimeSpan) => PortfolioSpan): PortfolioBySpan {
  return Object.fromEntries(HOME_TIME_SPANS.map((span) => [span, build(span)])) as PortfolioBySpan;
}

function curve(start: number, end: number): PortfolioSpan['points'] {
  const swing = Math.max(Math.abs(end - start) * 0.22, Math.abs(end) * 0.008);
  return WAY.map((share, x) => {
    const wave = Math.sin(1.6 * x) * swing * (1 - x / WAY.length);
    const y = share === 1 ? end : start + (end - start) * share + wave;
    return { x, y, pnl: y - start };
  });
}
