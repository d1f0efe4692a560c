import type { OrderRow } from './orderRows';
import { orderStatusKey } from './orderWords';

/** Null: any. */
export interface OrderFilters {
  /** The venue's name of a coin. */
  symbol: string | null;
  orderType: 'Limit' | 'Market' | null;
  direction: OrderRow['side'] | null;
  status: 'filled' | 'canceled' | 'rejected' | null;
}

export const EMPTY_FILTERS: OrderFilters = {
  symbol: null,
  orderType: null,
  direction: null,
  status: null,
};

/** @param conditional the orders that wait for a price, or all others */
export const applyFilters = (
  rows: readonly OrderRow[],
  { symbol, orderType, direction, status }: OrderFilters,
  conditional: boolean,
): OrderRow[] =>
  rows.filter(
    (row) =>
      row.isTrigger === conditional &&
      (symbol === null || row.coin === symbol) &&
      (orderType === null || row.type.toLowerCase() === orderType.toLowerCase()) &&
      (direction === null || row.side === direction) &&
      // By the word on its card: the venue's own may say both.
      (status === null || orderStatusKey(row.status) === `qel:trades.${status}`),
  );
