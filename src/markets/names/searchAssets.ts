import { baseCoin } from '@/lib/baseCoin';
import { plainI } from '@/lib/plainI';
import { splitSymbol } from '@/lib/priceFormat';
import { aliasMatches } from './assetAliases';
import { beginsPair } from './beginsPair';
import { foldQuery } from './foldQuery';

const MOST_RESULTS = 80;

interface NamedAsset {
  symbol: string;
  name: string;
  volume?: number;
}

/** The markets that fit what was typed, the best first: by how they fit, then by their volume. */
export function searchAssets<Row extends NamedAsset>(rows: readonly Row[], query: string): Row[] {
  const typed = plainI(query).trim().toLowerCase();
  if (typed === '') return [];
  const folded = foldQuery(query);
  return rows
    .flatMap((row) => {
      const tier = tierOf(row, typed, folded);
      return tier === null ? [] : [{ row, tier }];
    })
    .sort((one, other) => one.tier - other.tier || (other.row.volume ?? 0) - (one.row.volume ?? 0))
    .slice(0, MOST_RESULTS)
    .map(({ row }) => row);
}

/** 0 for the closest fit; null for none. */
function tierOf({ symbol, name }: NamedAsset, typed: string, folded: string): number | null {
  const base = splitSymbol(symbol).base.toLowerCase();
  const whole = symbol.toLowerCase();
  // Builders of a dex name their markets as they like: "btc" means the venue's own, "pepe" its "kPEPE".
  const own = symbol.includes(':') ? whole : baseCoin(symbol).toLowerCase();
  if ([whole, own].some((called) => beginsPair(typed, called, 'USDC'))) return 0;
  if (base === typed) return 1;
  if (base.startsWith(typed) || beginsPair(typed, base, 'USDC')) return 2;
  if (whole.startsWith(typed)) return 3;
  if (whole.includes(typed)) return 4;
  const isNamed =
    name.toLowerCase().includes(typed) ||
    (folded !== '' && foldQuery(name).includes(folded)) ||
    aliasMatches(symbol, folded);
  return isNamed ? 5 : null;
}
