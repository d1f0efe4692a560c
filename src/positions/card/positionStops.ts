import type { ServerPositionRow } from '@contract/backend';
import { bracketKindOf } from '@/execution/stops/bracketTriggers';
import { floorToStep } from '@/trade/ticket/amount/sizing';
import type { TriggerOrderRow } from '@/venue/orders/openOrderRows';

/** Prices as they were written. */
export interface PositionStops {
  tp: readonly string[];
  sl: readonly string[];
}

interface StopSources {
  /** Null until the venue has answered. */
  venue: readonly TriggerOrderRow[] | null;
  coin: string;
  long: boolean;
  /** What the backend holds, where it lists the position. */
  stored: Pick<ServerPositionRow, 'takeProfit' | 'stopLoss'> | null;
}

/** Where the position would be closed by itself. */
export function positionStops({ venue, coin, long, stored }: StopSources): PositionStops {
  if (!venue) {
    return {
      tp: [stored?.takeProfit].filter(isPrice),
      sl: [stored?.stopLoss].filter(isPrice),
    };
  }
  const pricesOf = (kind: keyof PositionStops) => {
    const rows = closingStops(kind, { venue, coin, long });
    return [...new Set(rows.map(({ triggerPx }) => triggerPx).filter(isPrice))];
  };
  return { tp: pricesOf('tp'), sl: pricesOf('sl') };
}

/**
 * How much of a position of this size its stops of one kind would close, in whole percent. 100 only when
 * nothing would stay open.
 */
export function stoppedPct(
  kind: keyof PositionStops,
  size: number,
  sources: Pick<StopSources, 'venue' | 'coin' | 'long'>,
): number {
  const stops = closingStops(kind, sources);
  // One without a size of its own is for all of it. One for a part belongs to the position just as well.
  const isWhole = stops.some(({ sz }) => !(Number(sz) > 0));
  if (isWhole || stops.length === 0 || !(size > 0)) return 100;
  const stopped = stops.reduce((sum, { sz }) => sum + Number(sz), 0);
  // Half of an odd number of lots is still half, but a rest that stays open is not nothing.
  const most = floorToStep((100 * stopped) / size, 0) < 100 ? 99 : 100;
  return Math.min(most, Math.round((100 * stopped) / size));
}

const closingStops = (
  kind: keyof PositionStops,
  { venue, coin, long }: Pick<StopSources, 'venue' | 'coin' | 'long'>,
): TriggerOrderRow[] =>
  (venue ?? []).filter(
    (row) => row.coin === coin && row.isBuy !== long && bracketKindOf(row) === kind,
  );

const isPrice = (text: string | null | undefined): text is string => Number(text ?? 0) > 0;
