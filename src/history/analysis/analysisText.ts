import { fixedDecimal, groupedDecimal } from '@/lib/groupedDecimal';
import { shownChange } from '@/lib/numberFormat';
import { fmtClock } from '@/lib/timeFormat';
import { HIDDEN_MONEY } from '@/portfolio/figureText';
import { qel } from '@/ui/tokens';
import type { DayPoint } from './sums/dayPoints';
import type { HistorySource } from './sums/historySource';

/** Stands for a figure that is not known. */
export const UNKNOWN = '—';

export const fmtAmount = (amount: number): string =>
  `${shownChange(amount) < 0 ? '-' : ''}${groupedDecimal(Math.abs(amount), 2, 2)}`;

export const fmtMoney = (amount: number): string => `${fmtAmount(amount)} USDC`;

export function fmtShare(percent: number | null): string {
  if (percent === null) return UNKNOWN;
  return `${shownChange(percent) < 0 ? '-' : '+'}${fixedDecimal(Math.abs(percent), 2)}%`;
}

/** YYYY-MM-DD, by the phone's time zone. */
export function fmtDate(ms: number): string {
  const date = new Date(ms);
  return [date.getFullYear(), date.getMonth() + 1, date.getDate()]
    .map((part) => String(part).padStart(2, '0'))
    .join('-');
}

export const signColor = (figure: number): string => (shownChange(figure) < 0 ? qel.down : qel.up);

/** A day, the first and the last of several, or the hours of a day that count. */
export function fmtDays({ fromMs, dayMs }: Pick<DayPoint, 'fromMs' | 'dayMs'>): string {
  const day = fmtDate(dayMs);
  if (fromMs === dayMs) return day;
  return fromMs < dayMs ? `${fmtDate(fromMs)} – ${day}` : `${day} ${fmtClock(fromMs)} – 24:00`;
}

interface ShownFigure {
  value: string;
  color: string;
}

/** A figure as far as its source can be trusted: a part of a sum is never shown as the sum. */
export function shownFigure(
  source: HistorySource,
  text: string,
  { hidden, color = qel.text }: { hidden: boolean; color?: string },
): ShownFigure {
  if (source !== 'live' && source !== 'stale') return { value: UNKNOWN, color: qel.sub };
  return { value: hidden ? HIDDEN_MONEY : text, color: source === 'stale' ? qel.sub : color };
}
