import { useState } from 'react';
import { EMPTY_FILTERS, type OrderFilters } from '../orders/orderFilters';
import type { HistoryClass } from '../trades/historyClass';

export type PositionEnd = 'closed' | 'liquidated';

export interface TradesFilters extends OrderFilters {
  shown: HistoryClass;
  /** Orders that wait for a price, instead of all others. */
  conditional: boolean;
  /** Null: any. */
  positionEnd: PositionEnd | null;
}

/** What the user wants to see. With spot switched off there are only perpetual markets. */
export function useTradesFilters(atFirst: HistoryClass, isSpotOn: boolean) {
  const [chosen, setChosen] = useState<TradesFilters>({
    ...EMPTY_FILTERS,
    shown: atFirst,
    conditional: false,
    positionEnd: null,
  });
  return {
    filters: isSpotOn ? chosen : { ...chosen, shown: 'futures' as const },
    choose: (change: Partial<TradesFilters>) => setChosen((before) => ({ ...before, ...change })),
  };
}
