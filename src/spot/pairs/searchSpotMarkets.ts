import { plainI } from '@/lib/plainI';
import { beginsPair } from '@/markets/names/beginsPair';
import { isKnownCoin, type SpotMarket } from './spotMarkets';

const MOST_FOUND = 80;

type Searchable = Pick<
  SpotMarket,
  'displayName' | 'logo' | 'quoteSymbol' | 'l1Name' | 'wireCoin' | 'fullName' | 'dayNtlVlm'
>;

/**
 * The best matches first. Of equal ones a known coin comes before what only calls itself so, and then
 * the one that trades most.
 */
export function searchSpotMarkets<Market extends Searchable>(
  markets: readonly Market[],
  query: string,
): Market[] {
  const wanted = plainI(query).trim().toLowerCase();
  if (wanted === '') return [];
  return markets
    .map((market) => ({ market, rank: rankOf(market, wanted) }))
    .filter(({ rank }) => rank >= 0)
    .sort(
      (one, other) =>
        one.rank - other.rank ||
        Number(isKnownCoin(other.market)) - Number(isKnownCoin(one.market)) ||
        other.market.dayNtlVlm - one.market.dayNtlVlm,
    )
    .slice(0, MOST_FOUND)
    .map(({ market }) => market);
}

/** The lower, the better; -1 for no match. */
function rankOf(market: Searchable, wanted: string): number {
  const [shown, l1, wire, full] = [
    typeof market.logo === 'string' ? market.logo : market.displayName,
    market.l1Name,
    market.wireCoin,
    market.fullName ?? '',
  ].map((name) => name.toLowerCase()) as [string, string, string, string];
  return [
    [shown, l1, wire].includes(wanted),
    shown.startsWith(wanted) || beginsPair(wanted, shown, market.quoteSymbol),
    l1.startsWith(wanted) || beginsPair(wanted, l1, market.quoteSymbol),
    shown.includes(wanted) || l1.includes(wanted),
    full.includes(wanted),
  ].indexOf(true);
}
