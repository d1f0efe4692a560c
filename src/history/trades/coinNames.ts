import { pairLabel, splitSymbol } from '@/lib/priceFormat';
import { isVenueSpotCoin } from '@/lib/venueCoin';
import { spotPairName, type SpotMarket } from '@/spot/pairs/spotMarkets';
import { spotPairIndexOfCoin } from '@/venue/spot/spotOpenOrders';

/** How people know a market, and how exact its figures are. */
export interface CoinNames {
  pair: string;
  base: string;
  isSpot: boolean;
  /** Of a spot pair that is listed. */
  market?: SpotMarket;
  priceDecimals: number;
  sizeDecimals: number;
}

export type SpotMarketsByIndex = ReadonlyMap<number, SpotMarket>;

const PERP_DECIMALS = { priceDecimals: 6, sizeDecimals: 5 };
const SPOT_DECIMALS = { priceDecimals: 8, sizeDecimals: 8 };

/** The first of an index counts. */
export const spotMarketsByIndex = (markets: readonly SpotMarket[] = []): SpotMarketsByIndex =>
  new Map(markets.map((market) => [market.index, market] as const).reverse());

export function coinNames(coin: string, spotMarkets: SpotMarketsByIndex): CoinNames {
  if (!isVenueSpotCoin(coin)) {
    const { base } = splitSymbol(coin);
    return { pair: pairLabel(coin), base, isSpot: false, ...PERP_DECIMALS };
  }
  const index = spotPairIndexOfCoin(coin);
  const market = index === null ? undefined : spotMarkets.get(index);
  const spot = { isSpot: true, ...SPOT_DECIMALS, market };
  if (market) return { ...spot, pair: spotPairName(market), base: market.displayName };
  if (index !== null) return { ...spot, pair: `#${index}`, base: '—' };
  return { ...spot, pair: coin, base: coin.split('/', 1)[0] || '—' };
}

/** The venue's own name of a token, unless the pair's base is known by another. */
export const spotFeeUnit = (feeToken: string, market: SpotMarket | undefined): string =>
  market && feeToken === market.l1Name ? market.displayName : feeToken || 'USDC';
