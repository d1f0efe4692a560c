import type { ServerMarketRow } from '@contract/backend';
import { sameItems } from '@/lib/sameItems';
import { dedupeMarketsByBase } from '../tags/dedupeMarketsByBase';
import { marketToAssetRow, type AssetRow } from './assetRow';

export interface AssetLists {
  /** One listing of each asset, and every listing that is starred. */
  assets: readonly AssetRow[];
  /** Every listing. */
  allAssets: readonly AssetRow[];
  favorites: readonly AssetRow[];
}

interface AssetFacts {
  markets: readonly ServerMarketRow[];
  favorites: ReadonlySet<string>;
  /** Live mid prices by symbol. */
  mids: ReadonlyMap<string, number>;
}

/** Whoever trades reads size decimals and leverage anew: these alone draw no list again. */
const COMPARED = [
  'price',
  'change24hPct',
  'prevDayPx',
  'isFavorite',
  'volume',
  'fundingRate',
  'openInterest',
  'name',
  'dex',
] as const satisfies readonly (keyof AssetRow)[];

/**
 * Makes the rows of one screen. A row stays the same object until it changes, and a list until one
 * of its rows does: whoever draws them need not look further.
 */
export function createAssetLists(): (facts: AssetFacts) => AssetLists {
  const rows = new Map<string, AssetRow>();
  let last: AssetLists = { assets: [], allAssets: [], favorites: [] };
  let listed: AssetFacts['markets'] | null = null;
  let chosen: ReadonlySet<string> = new Set();

  function rowOf(market: ServerMarketRow, { favorites, mids }: AssetFacts): AssetRow {
    const known = rows.get(market.symbol);
    const row = marketToAssetRow(market, favorites, mids.get(market.symbol));
    if (known && COMPARED.every((field) => Object.is(known[field], row[field]))) return known;
    rows.set(market.symbol, row);
    return row;
  }

  return (facts) => {
    if (facts.markets !== listed) {
      listed = facts.markets;
      chosen = new Set(dedupeMarketsByBase(listed).map(({ symbol }) => symbol));
    }
    const allAssets = facts.markets.map((market) => rowOf(market, facts));
    const assets = allAssets.filter(({ symbol, isFavorite }) => isFavorite || chosen.has(symbol));
    const favorites = allAssets.filter(({ isFavorite }) => isFavorite);
    last = {
      assets: sameItems(last.assets, assets) ? last.assets : assets,
      allAssets: sameItems(last.allAssets, allAssets) ? last.allAssets : allAssets,
      favorites: sameItems(last.favorites, favorites) ? last.favorites : favorites,
    };
    return last;
  };
}
