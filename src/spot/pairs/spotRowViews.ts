import { sameItems } from '@/lib/sameItems';
import { spotFavoriteKey, type SpotMarket } from './spotMarkets';

/** A pair in a list. */
export interface SpotRowView extends SpotMarket {
  price: number;
  isFavorite: boolean;
}

interface SpotRowFacts {
  markets: readonly SpotMarket[];
  favorites: ReadonlySet<string>;
  /** Live mid prices by the venue's coin. */
  mids: ReadonlyMap<string, number>;
}

const COMPARED = [
  'price',
  'isFavorite',
  'change24hPct',
  'dayNtlVlm',
  'displayName',
  'markPx',
] as const satisfies readonly (keyof SpotRowView)[];

/** Makes the rows of one screen. A row stays the same object until something shown of it changes. */
export function createSpotRowViews(): (facts: SpotRowFacts) => readonly SpotRowView[] {
  const views = new Map<number, SpotRowView>();
  let last: readonly SpotRowView[] = [];

  function viewOf(market: SpotMarket, { favorites, mids }: SpotRowFacts): SpotRowView {
    const mid = mids.get(market.wireCoin) ?? 0;
    const price = mid > 0 ? mid : (market.midPx ?? market.markPx);
    const view = { ...market, price, isFavorite: favorites.has(spotFavoriteKey(market.index)) };
    const known = views.get(market.index);
    if (known && COMPARED.every((field) => Object.is(known[field], view[field]))) return known;
    views.set(market.index, view);
    return view;
  }

  return (facts) => {
    const rows = facts.markets.map((market) => viewOf(market, facts));
    if (!sameItems(last, rows)) last = rows;
    return last;
  };
}
