import type { PortfolioSpan } from '@/portfolio/periods/timeSpans';

/**
 * The deepest fall from a peak that trading has brought, in percent. What was paid in or out in
 * between is neither profit nor loss.
 */
export function drawdownPct(points: PortfolioSpan['points']): number {
  let worth = 1;
  let peak = 1;
  let deepest = 0;
  points.slice(1).forEach(({ y, pnl }, i) => {
    const before = points[i]!;
    const brought = pnl - before.pnl;
    const paidIn = y - before.y - brought;
    const stake = before.y + Math.max(0, paidIn);
    // What was not above 0 has nothing to fall from.
    if (stake <= 0) return;
    worth *= Math.max(0, 1 + brought / stake);
    peak = Math.max(peak, worth);
    deepest = Math.max(deepest, 1 - worth / peak);
  });
  return deepest * 100;
}
