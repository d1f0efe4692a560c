import type { ServerPositionRow } from '@contract/backend';
import { useState } from 'react';
import { hlCoin } from '@/lib/venueCoin';
import { useStableCallback } from '@/ui/useStableCallback';
import { isVenueRowId } from './positionRows';

/** What can be opened from the card of a position. */
export type PositionSheet = 'tpsl' | 'close' | 'pnl' | 'margin';

type RowName = Pick<ServerPositionRow, 'id' | 'symbol' | 'side'>;

export interface SheetTarget extends RowName {
  /** Tells one opening from the next: each begins with empty boxes. */
  opening: number;
}

export interface PositionSheetTargets {
  shown: Readonly<Partial<Record<PositionSheet, SheetTarget>>>;
  open: (sheet: PositionSheet, row: RowName) => void;
  dismiss: (sheet: PositionSheet) => void;
}

/** Which position each sheet of a screen is open for. */
export function usePositionSheetTargets(): PositionSheetTargets {
  const [{ shown }, setState] = useState<{
    shown: PositionSheetTargets['shown'];
    openings: number;
  }>({ shown: {}, openings: 0 });
  return {
    shown,
    open: useStableCallback((sheet, { id, symbol, side }) =>
      setState(({ shown: others, openings }) => ({
        shown: { ...others, [sheet]: { id, symbol, side, opening: openings + 1 } },
        openings: openings + 1,
      })),
    ),
    dismiss: useStableCallback((sheet) =>
      setState((state) => ({ ...state, shown: { ...state.shown, [sheet]: undefined } })),
    ),
  };
}

/**
 * The row that a sheet is about. The backend may list the position under another id by now: it is
 * the same one while coin and side are. A row that was made here had no side of its own to keep.
 */
export function sheetRowIn<Row extends RowName>(
  rows: readonly Row[],
  { id, symbol, side }: RowName,
): Row | null {
  const isSuccessor = (row: Row) =>
    hlCoin(row.symbol) === hlCoin(symbol) && (isVenueRowId(id) || row.side === side);
  return rows.find((row) => row.id === id) ?? rows.find(isSuccessor) ?? null;
}
