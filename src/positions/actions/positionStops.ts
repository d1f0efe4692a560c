import type { ServerPositionRow } from '@contract/backend';
import { bracketKindOf } from '@/execution/stops/bracketTriggers';
import type { TriggerOrderRow } from '@/venue/orders/openOrderRows';

/** Trigger prices, each once. */
export interface PositionStops {
  tp: readonly string[];
  sl: readonly string[];
}

interface StopSources {
  /** Null until the venue has answered: then what the backend has stored counts. */
  venue: readonly TriggerOrderRow[] | null;
  coin: string;
  side: 'long' | 'short';
  /** Null for a row that the backend does not list. */
  stored: Pick<ServerPositionRow, 'takeProfit' | 'stopLoss'> | null;
}

/** The take profits and stop losses that a position's card shows. */
export function positionStops({ venue, coin, side, stored }: StopSources): PositionStops {
  if (!venue) return { tp: prices([stored?.takeProfit]), sl: prices([stored?.stopLoss]) };
  const own = venue.filter((row) => row.coin === coin && row.isBuy === (side === 'short'));
  const ofKind = (kind: 'tp' | 'sl') =>
    prices(own.filter((row) => bracketKindOf(row) === kind).map(({ triggerPx }) => triggerPx));
  return { tp: ofKind('tp'), sl: ofKind('sl') };
}

const prices = (texts: readonly (string | null | undefined)[]): string[] => [
  ...new Set(texts.filter((text): text is string => Number(text) > 0)),
];
