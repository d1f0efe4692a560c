import type { ServerPositionRow } from '@contract/backend';
import { Fragment, useEffect, type ReactNode } from 'react';
import { hlCoin } from '@/lib/venueCoin';
import type { MarketDirectory } from '@/markets/marketDirectory';
import { SheetModal } from '@/ui/sheets/SheetModal';
import { useHeldSheetTarget } from '@/ui/sheets/useHeldSheetTarget';
import type { VenuePositionMeta } from '@/venue/account/positions';
import { positionRowFromVenueMeta } from '../actions/positionRows';
import {
  sheetRowIn,
  type PositionSheet,
  type PositionSheetTargets,
  type SheetTarget,
} from '../actions/sheetTargets';
import { positionCardFigures, type PositionCardFigures } from '../card/positionCard';
import type { PositionList } from '../list/usePositionList';
import { useHasTurned } from './useHasTurned';

/** What a sheet is about. */
export interface SheetPosition {
  row: ServerPositionRow;
  figures: PositionCardFigures;
  /** Absent on paper. */
  venue: VenuePositionMeta | undefined;
  /** Absent while the market is not known. */
  szDecimals: number | undefined;
}

interface PositionSheetFrameProps {
  sheet: PositionSheet;
  targets: PositionSheetTargets;
  list: Pick<PositionList, 'positions' | 'figures'>;
  markets: MarketDirectory;
  /** Exists only while the sheet is on screen: what it starts belongs to the host. */
  children: (position: SheetPosition, opening: number) => ReactNode;
}

/**
 * One of the sheets of a position. It closes when the position is gone, and that of its margin when
 * it has none of its own any more.
 */
export function PositionSheetFrame({
  sheet,
  targets,
  list,
  markets,
  children,
}: PositionSheetFrameProps) {
  const target = targets.shown[sheet];
  const row = target ? rowOf(target, list) : null;
  const coin = hlCoin(row?.symbol);
  const venue = list.figures.get(coin);
  const figures = row && positionCardFigures(row, venue);

  const hasTurned = useHasTurned(target?.opening, figures?.side);
  const { dismiss } = targets;
  const isCross = sheet === 'margin' && figures?.isIsolated === false;
  const isGone = target !== undefined && (row === null || hasTurned || isCross);
  useEffect(() => {
    if (isGone) dismiss(sheet);
  }, [isGone, dismiss, sheet]);

  const { target: held, ...state } = useHeldSheetTarget(
    row && figures && !hasTurned
      ? {
          position: { row, venue, figures, szDecimals: markets.get(coin)?.szDecimals },
          opening: target!.opening,
        }
      : null,
  );
  // What was entered for a long means nothing for the short that it has turned into.
  const entries = held && `${held.opening} ${held.position.figures.side}`;
  return (
    <SheetModal open={state.open} onClose={() => dismiss(sheet)} onClosed={state.onClosed}>
      {held && <Fragment key={entries}>{children(held.position, held.opening)}</Fragment>}
    </SheetModal>
  );
}

/**
 * The backend may leave a position out for a moment, and then it is not listed for seconds. No sheet
 * shuts for that: the position is gone once the venue does not have it either.
 */
function rowOf(target: SheetTarget, { positions, figures }: PositionSheetFrameProps['list']) {
  const rows = positions.map(({ row }) => row);
  const listed = sheetRowIn(rows, target);
  if (listed) return listed;
  const venue = figures.get(hlCoin(target.symbol));
  const made = venue ? positionRowFromVenueMeta(venue, target.symbol) : null;
  return made && { ...made, id: target.id };
}
