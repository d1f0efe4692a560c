import { hashText, keyOf, mix, unit } from './random';

/** What a market is, once and for all. */
export interface Listing {
  coin: string;
  /** `""` is the main dex; spot pairs are listed with it. */
  dex: string;
  assetId: number;
  szDecimals: number;
  /** 0 for a spot pair. */
  maxLeverage: number;
  /** The token bought; null for a perpetual. */
  baseToken: number | null;
  /** What it is paid in: nearly always USDC. */
  quoteToken: number;
  /** Markets of the same underlying have the same prices. */
  underlying: string;
  openingPrice: number;
  /** In percent, on a usual day. */
  dailySwing: number;
  /** In USDC. */
  dailyVolume: number;
}

export interface Token {
  name: string;
  index: number;
  szDecimals: number;
  tokenId: string;
  fullName: string | null;
}

export const USDC = 0;
export const SPOT_ASSETS_FROM = 10_000;
/** The first asset of the first builder dex; each has room for ten thousand. */
const BUILDER_ASSETS_FROM = 110_000;
const ASSETS_OF_A_DEX = 10_000;

/** Coin, price, size decimals, leverage, daily swing, daily volume in millions. */
const MAIN_DEX = [
  ['BTC', 97_000, 5, 40, 2.5, 900],
  ['ETH', 3_400, 4, 25, 3, 500],
  ['SOL', 190, 2, 20, 4, 200],
  ['HYPE', 25, 2, 10, 5, 120],
  ['DOGE', 0.32, 0, 10, 5, 40],
  ['kPEPE', 0.018, 0, 10, 6, 20],
] as const;

const XYZ_DEX = [
  ['xyz:TSLA', 340, 3, 10, 2, 15],
  ['xyz:GOLD', 2_650, 4, 20, 0.8, 25],
  ['xyz:SKHX', 480, 3, 10, 3, 6],
  ['xyz:KIOXIA', 62, 2, 10, 3.5, 2],
  ['xyz:XYZ100', 24_800, 4, 20, 1, 30],
  ['xyz:EUR', 1.17, 0, 20, 0.7, 4],
  ['xyz:NOVA', 410, 3, 5, 4, 3],
] as const;

const ABC_DEX = [['abc:GOLD', 2_650, 4, 20, 0.8, 60]] as const;

/** Coins of two dexes with the price of the same thing. */
const SAME_UNDERLYING: Record<string, string> = { 'abc:GOLD': 'xyz:GOLD' };

/** Pair name, pair index, token, price, swing, volume. HYPE and UBTC follow the perpetuals. */
const SPOT_PAIRS = [
  ['PURR/USDC', 0, 1, 'PURR', 0.18, 6, 1],
  ['@107', 107, 150, 'HYPE', 25, 5, 30],
  ['@142', 142, 197, 'BTC', 97_000, 2.5, 20],
] as const;

const USDC_TOKEN = token('USDC', USDC, 8, null);

/** How transfers write it. */
export const USDC_IN_TRANSFERS = `USDC:${USDC_TOKEN.tokenId}`;

const NAMED_TOKENS: Token[] = [
  USDC_TOKEN,
  token('PURR', 1, 0, null),
  token('HYPE', 150, 2, 'Hyperliquid'),
  token('UBTC', 197, 5, 'Unit Bitcoin'),
];

const USDH = token('USDH', 1452, 2, null);
/** Where made-up pairs and their coins begin. */
const MADE_UP_FROM = 2_000;

export interface ListingOptions {
  seed: number;
  /** So many made-up perpetuals and as many spot pairs beside the named ones, for load tests. */
  extraMarkets: number;
  /** Made-up builder dexes with one market each. */
  extraDexes: number;
}

export const buildTokens = ({ seed, extraMarkets }: ListingOptions): Token[] => [
  ...NAMED_TOKENS,
  ...(extraMarkets > 1 ? [USDH] : []),
  ...Array.from({ length: extraMarkets }, (_, i) => {
    const name = `S${MADE_UP_FROM + i}`;
    // The first is so cheap that its price needs all eight decimals.
    const szDecimals = i === 0 ? 0 : Math.floor(unit(mix(keyOf(seed, name), 1)) * 3);
    return token(name, MADE_UP_FROM + i, szDecimals, null);
  }),
];

export function buildListings(options: ListingOptions): Listing[] {
  const { seed, extraMarkets, extraDexes } = options;
  const perpetual = (
    [coin, openingPrice, szDecimals, maxLeverage, dailySwing, millions]: (
      typeof MAIN_DEX | typeof XYZ_DEX | typeof ABC_DEX
    )[number],
    assetId: number,
  ): Listing => ({
    coin,
    dex: dexOf(coin),
    assetId,
    szDecimals,
    maxLeverage,
    baseToken: null,
    quoteToken: USDC,
    underlying: SAME_UNDERLYING[coin] ?? coin,
    openingPrice,
    dailySwing,
    dailyVolume: millions * 1e6,
  });

  return [
    ...MAIN_DEX.map(perpetual),
    ...Array.from({ length: extraMarkets }, (_, i) => {
      const assetId = MAIN_DEX.length + i;
      return madeUp(seed, `M${String(assetId).padStart(3, '0')}`, assetId);
    }),
    ...XYZ_DEX.map((row, i) => perpetual(row, firstAssetOf(0) + i)),
    ...ABC_DEX.map((row, i) => perpetual(row, firstAssetOf(1) + i)),
    ...Array.from({ length: extraDexes }, (_, i) =>
      madeUp(seed, `d${i + 1}:ONE`, firstAssetOf(2 + i)),
    ),
    ...SPOT_PAIRS.map(
      ([coin, index, baseToken, underlying, openingPrice, dailySwing, millions]): Listing => ({
        coin,
        dex: '',
        assetId: SPOT_ASSETS_FROM + index,
        szDecimals: NAMED_TOKENS.find((each) => each.index === baseToken)!.szDecimals,
        maxLeverage: 0,
        baseToken,
        quoteToken: USDC,
        underlying,
        openingPrice,
        dailySwing,
        dailyVolume: millions * 1e6,
      }),
    ),
    ...buildTokens(options)
      .filter(({ index }) => index >= MADE_UP_FROM)
      .map((base, i) => madeUpPair(seed, base, i)),
  ];
}

function madeUpPair(seed: number, base: Token, i: number): Listing {
  return {
    ...madeUp(seed, `@${base.index}`, SPOT_ASSETS_FROM + base.index, base.szDecimals),
    maxLeverage: 0,
    baseToken: base.index,
    quoteToken: i === 1 ? USDH.index : USDC,
    ...(i === 0 && { openingPrice: 0.0000082, dailySwing: 12, dailyVolume: 5e4 }),
  };
}

const firstAssetOf = (builderDex: number): number =>
  BUILDER_ASSETS_FROM + builderDex * ASSETS_OF_A_DEX;

const dexOf = (coin: string): string => coin.slice(0, Math.max(0, coin.indexOf(':')));

function madeUp(
  seed: number,
  coin: string,
  assetId: number,
  szDecimals = Math.floor(unit(mix(keyOf(seed, coin), 1)) * 3),
): Listing {
  const key = keyOf(seed, coin);
  return {
    coin,
    dex: dexOf(coin),
    assetId,
    szDecimals,
    maxLeverage: 5,
    baseToken: null,
    quoteToken: USDC,
    underlying: coin,
    openingPrice: 10 ** szDecimals * (0.5 + 5 * unit(mix(key, 2))),
    dailySwing: 5,
    dailyVolume: 2e6,
  };
}

function token(name: string, index: number, szDecimals: number, fullName: string | null): Token {
  return { name, index, szDecimals, tokenId: hashText(keyOf(0, name), 0).slice(0, 34), fullName };
}
