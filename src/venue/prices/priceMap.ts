/** Venue coin to price. Never changed in place: another price is another map. */
export type PriceMap = ReadonlyMap<string, number>;

/** The prices with the updates in them; undefined takes a coin out. The same map when nothing changes. */
export function withPrices(
  prices: PriceMap,
  updates: ReadonlyMap<string, number | undefined>,
): PriceMap {
  let next: Map<string, number> | null = null;
  for (const [coin, price] of updates) {
    if ((next ?? prices).get(coin) === price) continue;
    next ??= new Map(prices);
    if (price === undefined) next.delete(coin);
    else next.set(coin, price);
  }
  return next ?? prices;
}
