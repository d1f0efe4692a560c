import { localDayStart, type DayOf } from '@/portfolio/periods/localDays';
import type { UserFill } from '@/venue/history/fills';
import { countedFills, feeUsdc, NO_SPOT_LABELS, type SpotFillLabels } from './countedFills';

/** In USDC. A rebate lowers the fees. */
export interface DayTrades {
  volume: number;
  fees: number;
}

/** By the day's start. */
export function fillsPerDay(
  fills: readonly UserFill[],
  from: number,
  dayOf: DayOf = localDayStart,
  labels: SpotFillLabels = NO_SPOT_LABELS,
): Map<number, DayTrades> {
  const days = new Map<number, DayTrades>();
  for (const fill of countedFills(fills, from, labels)) {
    const day = dayOf(fill.time);
    const { volume, fees } = days.get(day) ?? { volume: 0, fees: 0 };
    days.set(day, { volume: volume + fill.px * fill.sz, fees: fees + feeUsdc(fill, fill.fee) });
  }
  return days;
}
