/** All changes in percent. */

/** A row of a market, as far as a live price concerns it. */
interface PricedRow {
  price: number;
  change24hPct: number;
  /** 24 hours ago. */
  prevDayPx?: number;
}

export interface PricedSpotRow {
  price: number;
  change24hPct: number | null;
  /** 24 hours ago. */
  prevDayPx: number;
}

/** Null while the price of yesterday is not known. */
export const spotChange24hPct = (mark: number, prevDay: number): number | null =>
  prevDay > 0 ? ((mark - prevDay) / prevDay) * 100 : null;

/** For callers that know that there is a price of yesterday. */
export const changeFromPrevDay = (price: number, prevDay: number): number =>
  (price / prevDay - 1) * 100;

/** The very same row while the price tells nothing new. */
export function assetRowAtPrice<Row extends PricedRow>(row: Row, price: number | undefined): Row {
  if (price === undefined || !(price > 0) || price === row.price) return row;
  const { prevDayPx = 0 } = row;
  const change24hPct = prevDayPx > 0 ? changeFromPrevDay(price, prevDayPx) : row.change24hPct;
  return { ...row, price, change24hPct };
}

/** A pair's price is its mid, and its change that of its mark. The same row while neither moves. */
export function spotRowAtLive<Row extends PricedSpotRow>(
  row: Row,
  mid: number | undefined,
  mark: number | undefined,
): Row {
  const price = mid !== undefined && mid > 0 ? mid : row.price;
  const change24hPct =
    mark !== undefined && mark > 0 ? spotChange24hPct(mark, row.prevDayPx) : row.change24hPct;
  const isSame = price === row.price && change24hPct === row.change24hPct;
  return isSame ? row : { ...row, price, change24hPct };
}
