import type { LogoOwner } from '@/markets/icons/logoOwner';

/** A spot pair that can be traded for USDC. */
export interface SpotMarket {
  index: number;
  /** The venue's: "@107", "PURR/USDC". */
  wireCoin: string;
  /** Token indices. */
  baseToken: number;
  quoteToken: number;
  baseSymbol: string;
  quoteSymbol: string;
  /** The base as people know it: "BTC" for the venue's "UBTC". */
  displayName: string;
  /** "BTC" for "UBTC", which is known to be that. */
  logo: LogoOwner;
  l1Name: string;
  fullName: string | null;
  szDecimals: number;
  priceDecimals: number;
  markPx: number;
  midPx: number | null;
  /** 24 hours ago. */
  prevDayPx: number;
  change24hPct: number | null;
  /** Of 24 hours, in USDC. */
  dayNtlVlm: number;
  circulatingSupply?: number;
  /** When it was first seen; 0 for what was there when the app started. */
  listedAt: number;
}

/** Whether the base is known to be what it is called. Names and volumes can be made up. */
export const isKnownCoin = ({ logo }: Pick<SpotMarket, 'logo'>): boolean =>
  typeof logo === 'string';

/** The pair for somebody who has chosen none, out of a list that begins with what trades most. */
export const firstPair = (markets: readonly SpotMarket[]): SpotMarket | undefined =>
  markets.find(isKnownCoin) ?? markets[0];

/** "BTC/USDC" */
export const spotPairName = ({
  displayName,
  quoteSymbol,
}: Pick<SpotMarket, 'displayName' | 'quoteSymbol'>): string => `${displayName}/${quoteSymbol}`;

/** What names a pair on the watchlist. */
export const spotFavoriteKey = (index: number): string => `spot:${index}`;

/** The first pair of each token: in the list of markets the one that trades most. */
export function spotMarketsByBaseToken(
  markets: readonly SpotMarket[],
): ReadonlyMap<number, SpotMarket> {
  const byToken = new Map<number, SpotMarket>();
  for (const market of markets) {
    if (!byToken.has(market.baseToken)) byToken.set(market.baseToken, market);
  }
  return byToken;
}
