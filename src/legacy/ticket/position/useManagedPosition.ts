import type { ServerPositionRow } from '@contract/backend';
import { useState } from 'react';
import { useAuth } from '@/auth/authContext';
import { useDevFixtures } from '@/core/preview/devFixtures';
import { fixturePositions } from '@/core/preview/fixtureRows';
import { usePositions } from '@/execution/usePositions';
import { dexOf, hlCoin } from '@/lib/venueCoin';
import { useDexLanes } from '@/markets/useDexLanes';
import { useMarketDirectory } from '@/markets/useMarketDirectory';
import { sheetRowIn } from '@/positions/actions/sheetTargets';
import { positionCardFigures } from '@/positions/card/positionCard';
import { positionStops, type PositionStops } from '@/positions/card/positionStops';
import { usePositionList } from '@/positions/list/usePositionList';
import type { SheetPosition } from '@/positions/sheets/PositionSheetFrame';
import { useVenueTriggerOrders } from '@/venue/orders/useVenueTriggerOrders';

export interface ManagedPosition extends SheetPosition {
  stops: PositionStops;
  /** Some are saved that the venue has not got. */
  hasUnarmedStops: boolean;
  /** A sample of a preview build: nothing can be done with it. */
  isFixture: boolean;
}

type RowName = Pick<ServerPositionRow, 'id' | 'symbol' | 'side'>;

/** The position that a sheet was opened for, by backend and venue together. */
export function useManagedPosition(id: string) {
  const { mode, status, walletAddress } = useAuth();
  const markets = useMarketDirectory();
  const dexes = useDexLanes();
  const list = usePositionList(markets, dexes);
  const listed = usePositions(status === 'authenticated');
  const fixture = fixturePositions(useDevFixtures(({ set }) => set))?.find((row) => row.id === id);

  // The backend lists a new position under another id than the app: coin and side stay.
  const [name, setName] = useState<RowName>({ id, symbol: '', side: 'long' });
  const rows = [...(listed.data ?? []), ...list.positions.map(({ row }) => row)];
  const row = fixture ?? sheetRowIn(rows.filter(isOpen), name);
  if (row && row.id !== name.id) setName(nameOf(row));
  else if (row && name.symbol === '') setName(nameOf(row));

  const coin = hlCoin(row?.symbol);
  const venue = fixture ? undefined : list.figures.get(coin);
  const figures = row && positionCardFigures(row, venue);
  const dex = dexOf(coin) ?? '';
  const isAtVenue = mode === 'privy' && row !== null && !fixture;
  const orders = useVenueTriggerOrders(walletAddress, [dex], isAtVenue);
  const isTold = orders.answeredAt.has(dex);
  // A stop that the backend remembers may have been cancelled elsewhere.
  const stops = positionStops({
    venue: isTold ? orders.triggers : null,
    coin,
    long: figures?.side === 'long',
    stored: row,
  });
  const position: ManagedPosition | null = figures && {
    row,
    venue,
    figures,
    stops,
    hasUnarmedStops: row.stopsNeedConfirmation === true && !(isTold && areArmed(row, stops)),
    szDecimals: markets.get(coin)?.szDecimals,
    isFixture: fixture !== undefined,
  };
  return {
    position,
    /** Nobody can say yet that there is none. */
    isLoading: !listed.serverAnswered && !listed.isError,
    closing: {
      shown: list.positions,
      figures: list.figures,
      isRefreshing: list.isRefreshing,
      dexes: dexes ?? [],
      markets,
    },
  };
}

/** The backend's list may be older than the tap that has armed them. */
function areArmed(
  { previousTakeProfit, previousStopLoss }: ServerPositionRow,
  { tp, sl }: PositionStops,
): boolean {
  // The venue keeps five digits of a price.
  const isAmong = (armed: readonly string[], saved: string) =>
    armed.some((px) => Math.abs(Number(px) / Number(saved) - 1) < 1e-4);
  if (!previousTakeProfit && !previousStopLoss) return false;
  return (
    (!previousTakeProfit || isAmong(tp, previousTakeProfit)) &&
    (!previousStopLoss || isAmong(sl, previousStopLoss))
  );
}

const isOpen = ({ status }: ServerPositionRow): boolean => status === 'open';

const nameOf = ({ id, symbol, side }: ServerPositionRow): RowName => ({ id, symbol, side });
