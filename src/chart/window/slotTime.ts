import { clamp } from '@/lib/clamp';
import type { Candles } from '@/venue/candles/candle';
import { intervalSeconds, type IntervalItem } from '../intervals/intervals';

/** Seconds from one bar to the next; null for months, which differ. */
export const axisStepSeconds = (item: IntervalItem): number | null =>
  item.tf === '1M' ? null : intervalSeconds(item);

/** When the bar of a slot begins, also of an empty one; null where nobody can tell. */
export function slotTime(
  candles: Candles,
  index: number,
  stepSeconds: number | null,
): number | null {
  const last = candles.length - 1;
  if (last < 0) return null;
  const nearest = clamp(index, 0, last);
  const { time } = candles[nearest]!;
  if (nearest === index) return time;
  return stepSeconds === null ? null : time + (index - nearest) * stepSeconds;
}
