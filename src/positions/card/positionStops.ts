import type { ServerPositionRow } from '@contract/backend';
import { bracketKindOf } from '@/execution/stops/bracketTriggers';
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
  const closing = venue.filter((row) => row.coin === coin && row.isBuy !== long);
  const pricesOf = (kind: keyof PositionStops) => {
    const rows = closing.filter((row) => bracketKindOf(row) === kind);
    return [...new Set(rows.map(({ triggerPx }) => triggerPx).filter(isPrice))];
  };
  return { tp: pricesOf('tp'), sl: pricesOf('sl') };
}

const isPrice = (text: string | null | undefined): text is string => Number(text ?? 0) > 0;
