import { qel } from '@/ui/tokens';
import { fmtAmount, fmtDate, fmtShare, shownFigure, signColor, UNKNOWN } from '../analysisText';
import type { DayPoint } from '../sums/dayPoints';
import type { HistorySource } from '../sums/historySource';

/** What a card is made of. */
export interface CardResult {
  points: readonly DayPoint[];
  winningDays: number;
  losingDays: number;
  source: HistorySource;
}

const NONE = { value: UNKNOWN, color: qel.sub };

/** The figures of a card. They are shown also while balances are hidden: whoever shares it chooses. */
export function cardFigures({ points, winningDays, losingDays, source }: CardResult) {
  const first = points[0];
  const last = points.at(-1);
  const counted = winningDays + losingDays;
  const shown = (value: string, color?: string) =>
    shownFigure(source, value, { hidden: false, color });
  return {
    period: first && last ? `${fmtDate(first.fromMs)} – ${fmtDate(last.dayMs)}` : UNKNOWN,
    percent:
      last && last.cumPct !== null ? shown(fmtShare(last.cumPct), signColor(last.cumPct)) : NONE,
    money: last ? shown(fmtAmount(last.cum), signColor(last.cum)) : NONE,
    winRate: counted > 0 ? shown(`${((winningDays / counted) * 100).toFixed(0)}%`) : NONE,
  };
}

export const SPARKLINE_W = 260;
export const SPARKLINE_H = 70;

/** The corners of the line; null where there is none to draw. */
export function sparkline(points: readonly DayPoint[]): string | null {
  if (points.length < 2 || points.every(({ cumPct }) => cumPct === null)) return null;
  const values = points.map(({ cumPct }) => cumPct ?? 0);
  const high = Math.max(0, ...values);
  const span = Math.max(high - Math.min(0, ...values), 1e-9);
  return values
    .map((value, index) => {
      const x = (SPARKLINE_W * index) / (values.length - 1);
      const y = ((high - value) / span) * (SPARKLINE_H - 8) + 4;
      return `${x.toFixed(1)},${y.toFixed(1)}`;
    })
    .join(' ');
}
