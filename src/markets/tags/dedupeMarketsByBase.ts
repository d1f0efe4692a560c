import type { ServerMarketRow } from '@contract/backend';
import { splitSymbol } from '@/lib/priceFormat';

type Listing = Pick<ServerMarketRow, 'symbol' | 'dex' | 'volume24h'>;

/** Where several builder dexes list one asset, the listing that trades most stands for all. */
export function dedupeMarketsByBase<Market extends Listing>(markets: readonly Market[]): Market[] {
  const chosen = new Map<string, Market>();
  for (const market of markets) {
    if (!market.dex) continue;
    const { base } = splitSymbol(market.symbol);
    const rival = chosen.get(base);
    if (!rival || isPreferred(market, rival)) chosen.set(base, market);
  }
  return markets.filter(
    (market) => !market.dex || chosen.get(splitSymbol(market.symbol).base) === market,
  );
}

function isPreferred(market: Listing, rival: Listing): boolean {
  const lead = volumeOf(market) - volumeOf(rival);
  return lead > 0 || (lead === 0 && market.dex === 'xyz' && rival.dex !== 'xyz');
}

function volumeOf({ volume24h }: Listing): number {
  const volume = Number(volume24h);
  return Number.isFinite(volume) ? volume : 0;
}
