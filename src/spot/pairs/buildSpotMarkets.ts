import { isVenueSpotCoin, USDC_TOKEN_INDEX } from '@/lib/venueCoin';
import { spotChange24hPct } from '@/markets/rows/dayChange';
import { spotPriceDecimals } from '@/signing/actions/spotPrice';
import { spotWireCoin } from '@/signing/markets/assetClass';
import type { SpotMetaAndAssetCtxs } from '@/venue/spot/spotMeta';
import { sortSpotMarkets } from './sortSpotMarkets';
import type { SpotMarket } from './spotMarkets';

/** Tokens that are known to be a coin, or to stand for one. Anybody may list others under any name. */
const COINS: Readonly<Record<string, string>> = Object.freeze({
  HYPE: 'HYPE',
  PURR: 'PURR',
  UBTC: 'BTC',
  UETH: 'ETH',
  USOL: 'SOL',
  UFART: 'FARTCOIN',
  UPUMP: 'PUMP',
  UBONK: 'BONK',
  UDOGE: 'DOGE',
  UAVAX: 'AVAX',
  UENA: 'ENA',
  UWLD: 'WLD',
  UXPL: 'XPL',
  UZEC: 'ZEC',
  UMEGA: 'MEGA',
});

/** The pairs in USDC that the venue names by their index and prices, the most traded first. */
export function buildSpotMarkets(
  { tokens, pairs, ctxs }: SpotMetaAndAssetCtxs,
  listedAtOf: (index: number) => number,
): SpotMarket[] {
  const tokenOf = new Map(tokens.map((token) => [token.index, token]));
  // Of several of one coin the first counts.
  const ctxOf = new Map([...ctxs].reverse().map((ctx) => [ctx.coin, ctx]));
  const kept = pairs.flatMap((pair) => {
    const base = tokenOf.get(pair.baseToken);
    const quote = tokenOf.get(pair.quoteToken);
    const isTradable =
      pair.quoteToken === USDC_TOKEN_INDEX &&
      isVenueSpotCoin(pair.name) &&
      pair.name === spotWireCoin(pair.index);
    return isTradable && base && quote ? [{ pair, base, quote }] : [];
  });
  const listed = new Set(kept.map(({ base }) => base.name));
  const firstOf = firstByName(tokens);

  const markets = kept.flatMap(({ pair, base, quote }): SpotMarket[] => {
    const ctx = ctxOf.get(pair.name);
    if (!ctx) return [];
    const { markPx, midPx, prevDayPx, dayNtlVlm, circulatingSupply } = ctx;
    const isNamesake = firstOf.get(base.name) !== base.index;
    const coin = !isNamesake && Object.hasOwn(COINS, base.name) ? COINS[base.name]! : null;
    return [
      {
        index: pair.index,
        wireCoin: pair.name,
        baseToken: pair.baseToken,
        quoteToken: pair.quoteToken,
        baseSymbol: base.name,
        quoteSymbol: quote.name,
        // A wrapped token keeps its own name while another one that is really called so is listed.
        displayName: coin && !listed.has(coin) ? coin : base.name,
        logo: coin ?? { name: base.name, isNamesake },
        l1Name: base.name,
        fullName: base.fullName,
        szDecimals: pair.szDecimals,
        priceDecimals: spotPriceDecimals(pair.szDecimals),
        markPx,
        midPx,
        prevDayPx,
        change24hPct: spotChange24hPct(markPx, prevDayPx),
        dayNtlVlm,
        ...(circulatingSupply !== undefined && { circulatingSupply }),
        listedAt: listedAtOf(pair.index),
      },
    ];
  });
  return sortSpotMarkets(markets, 'volume', 'desc');
}

/** The index of the token that was listed first under a name. */
function firstByName(tokens: SpotMetaAndAssetCtxs['tokens']): ReadonlyMap<string, number> {
  const first = new Map<string, number>();
  for (const { name, index } of tokens) {
    first.set(name, Math.min(index, first.get(name) ?? index));
  }
  return first;
}
